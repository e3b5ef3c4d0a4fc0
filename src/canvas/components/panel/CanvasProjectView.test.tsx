import { fireEvent, screen } from '@testing-library/react-native';
import { openProjectEntry, type ProjectLibrary } from '@/canvas/data/panel/projectLibrary';
import { createCanvasController } from '@/canvas/stores/canvasController';
import { renderUi } from '@/testing/renderUi';
import { Text } from '@/ui/controls/Text';
import { CanvasProjectView } from './CanvasProjectView';

const list = jest.fn();
const library: ProjectLibrary = {
  listAttachedLibraryProjects: list,
  findEntryFile: async (id) => (id === 'site' ? 'src/index.html' : null),
  readLibraryProjectFile: async () => ({ content: '<p>Hi</p>' }),
  ProjectFilesSession: ({ projectId }) => <Text>{`Files of ${projectId}`}</Text>,
};

test('after a failure it tries again, and shows the primary project in place of one that isn’t attached', async () => {
  list
    .mockRejectedValueOnce(new Error('down'))
    .mockResolvedValue([{ id: 'a' }, { id: 'b', title: 'B', is_primary: true }]);
  await renderUi(<CanvasProjectView library={library} chatId="chat" sourceProjectId="gone" />);
  await screen.findByText('Project files could not be loaded. Please retry.');
  fireEvent.press(screen.getByRole('button'));
  await screen.findByText('Files of b');
  fireEvent.press(screen.getByRole('tab', { name: 'Untitled project' }));
  await screen.findByText('Files of a');
});

test('a project opens as one tab, however often it is asked for, unless it has no entry file', async () => {
  const canvas = createCanvasController();
  canvas.showChat('chat');
  const open = (projectId: string) => openProjectEntry(canvas, { chatId: 'chat', projectId }, library);
  expect([await open('site'), await open('site'), await open('empty')]).toEqual([true, true, false]);
  expect(canvas.state.snapshot().workspace.tabs).toMatchObject([
    { id: 'harness-project:chat:site', type: 'html', title: 'src/index.html' },
  ]);
  canvas.showChat(null);
});
