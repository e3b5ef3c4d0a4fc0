/*
 * Tests the project view and the opening of a project's entry file against a prepared service and
 * a newly signed-in user. The first test goes through a failed load, a retry, a choice of project
 * and a failed reload; the second checks the controller's tabs without rendering.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { openProjectEntry } from '@/canvas/data/panel/openProjectEntry';
import { createCanvasController } from '@/canvas/stores/canvasController';
import { listAttachedLibraryProjects } from '@/library/projects/data/attachedProjects';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { CanvasProjectView } from './CanvasProjectView';

// `router` is an empty object, so calling one of its methods would throw.
jest.mock('expo-router', () => ({ useIsFocused: () => true, router: {} }));

beforeAll(prepareQueries);

test('a button retries after a failure, and the primary project replaces one that isn’t attached', async () => {
  const user = await signInNewUser({ attachedProjects: true });
  // Sets up a failure for this user and this path. It has to be called again before each request
  // that should fail, as the retry below is expected to succeed.
  const failOnce = () =>
    prepareService('/local/faults', { for: user.id, path: '/api/chats/chat/project-links', status: 500 });
  await failOnce();
  // No attached project has the id "gone", so finding `index.html` later shows that the fallback
  // was selected.
  await renderUi(<CanvasProjectView chatId="chat" sourceProjectId="gone" />, { user });
  await screen.findByText('Project files could not be loaded. Please retry.');

  fireEvent.press(screen.getByRole('button'));
  await screen.findByText('index.html');
  fireEvent.press(screen.getByRole('tab', { name: 'Untitled project' }));
  await screen.findByText('sketches.txt');

  await failOnce();
  // Reloads the same query while the second project is open, with the failure prepared just
  // before.
  await act(() => queryClient.refetchQueries({ queryKey: queryKeys.canvas.projects('chat') }));
  expect(queryClient.getQueryState(queryKeys.canvas.projects('chat'))?.status).toBe('error');
  // `getByText` throws if the text is absent, so this line is itself the check that the files
  // survive the failed reload.
  screen.getByText('sketches.txt');
});

test('a project opens as one tab, however often it is asked for, unless it has no entry file', async () => {
  await signInNewUser({ attachedProjects: true });
  // Relies on the order of the list: the first project has an entry file and the second has none.
  const [site, sketches] = (await listAttachedLibraryProjects('chat')).map(({ id }) => id);
  const canvas = createCanvasController();
  canvas.showChat('chat');
  const open = (projectId = '') => openProjectEntry(canvas, { chatId: 'chat', projectId });

  // The calls run one after another, because each `await` finishes before the next element is
  // evaluated. The second opening of `site` therefore meets the existing tab, and the result must
  // still be one tab.
  expect([await open(site), await open(site), await open(sketches)]).toEqual([true, true, false]);
  expect(canvas.state.snapshot().workspace.tabs).toMatchObject([
    { id: `harness-project:chat:${site}`, type: 'html', title: 'index.html' },
  ]);
  canvas.showChat(null);
});
