/*
 * Tests saving in the instructions card against stored contexts, once with a competing change by
 * someone else and once with two saves in a row. Both sign in a new user who has contexts, work
 * through the visible controls and check what ends up on the screen or in storage.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { projectPath, readOwnContexts, useOwnContext } from '@/contexts/data/ownContexts';
import { callApi } from '@/services/callApi';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { ContextInstructionsCard } from './ContextInstructionsCard';

beforeEach(prepareQueries);

test('if a colleague’s instruction leaves no room for the user’s, they see an error and all instructions', async () => {
  const user = await signInNewUser({ contexts: true });
  const [{ id } = { id: '' }] = await readOwnContexts();
  const stored = ['1', '2', '3', '4'];
  // The fifth instruction is stored behind the card's back: the card below is still rendered with
  // four. The user's own fifth would make six in all.
  await callApi(projectPath(id), { method: 'PATCH', body: { instructions_list: [...stored, 'Theirs'] } });
  await renderUi(<ContextInstructionsCard canEdit contextId={id} instructions={stored} />, { user });
  fireEvent.press(screen.getByRole('button', { name: 'Instructions' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add instruction' }));
  fireEvent.changeText(screen.getByLabelText('Instruction 5'), 'Mine');
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  expect(await screen.findByRole('alert')).toHaveTextContent(/too many instructions/);
  // These queries throw if nothing is found, so they check that both texts are in the fields.
  screen.getByDisplayValue('Mine');
  screen.getByDisplayValue('Theirs');
});

/**
 * Reads the context through its query, so that the card can receive the saved instructions as new
 * props between two saves.
 */
function OwnCard({ id }: { id: string }) {
  const { data } = useOwnContext(id);
  return data && <ContextInstructionsCard canEdit contextId={id} instructions={data.instructions_list} />;
}

test('correcting an instruction that ended in a space doesn’t add a second one', async () => {
  const user = await signInNewUser({ contexts: true });
  const [{ id } = { id: '' }] = await readOwnContexts();
  await renderUi(<OwnCard id={id} />, { user });
  fireEvent.press(await screen.findByRole('button', { name: 'Instructions' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add instruction' }));
  // Waiting for "Saved" keeps the second edit from starting while the first save is still running.
  for (const text of ['Be brif ', 'Be brief']) {
    fireEvent.changeText(screen.getByLabelText('Instruction 1'), text);
    fireEvent.press(screen.getByRole('button', { name: 'Save' }));
    await screen.findByText('Saved');
  }
  expect((await readOwnContexts())[0]?.instructions_list).toEqual(['Be brief']);
});
