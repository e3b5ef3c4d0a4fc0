/*
 * Renders the discussion panel for a signed-in user and posts the same text twice, with the first
 * answer withheld from the app. Emptying the unsent form in between must make the second post a
 * new comment instead of a retry of the first, so two are expected.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { readOwnContexts } from '@/contexts/data/ownContexts';
import { unsentForm } from '@/services/unsent';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { ContextDiscussionPanel } from './ContextDiscussionPanel';

beforeEach(prepareQueries);

test('after a lost response, a comment can be written again once its field was emptied', async () => {
  const user = await signInNewUser({ contexts: true });
  const [{ id } = { id: '' }] = await readOwnContexts();
  await renderUi(<ContextDiscussionPanel projectId={id} />, { user });
  // Taken before the spy is set, since the mock calls it and would otherwise call itself.
  const { fetch } = globalThis;
  const answers: Response[] = [];
  const isPost = (request?: RequestInit) => request?.method === 'POST';
  // Each request really goes out. `push` returns the new length, so only the first POST gives 1
  // and then waits forever, as if its response were lost.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const answer = await fetch(address, request);
    if (isPost(request) && answers.push(answer) === 1) await new Promise(() => {});
    return answer;
  });
  function post() {
    fireEvent.changeText(screen.getByLabelText('Add a comment'), 'Aye');
    fireEvent.press(screen.getByRole('button', { name: 'Post comment' }));
  }

  post();
  await waitFor(() => expect(answers).toHaveLength(1));
  act(() => unsentForm(id, 'comment').discard());
  post();
  await waitFor(() => expect(screen.getAllByText('Aye')).toHaveLength(2));
});
