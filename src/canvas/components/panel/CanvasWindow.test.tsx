import { act, fireEvent, screen } from '@testing-library/react-native';
import { createCanvasController } from '@/canvas/stores/canvasController';
import { renderUi } from '@/testing/renderUi';
import { CanvasWindow } from './CanvasWindow';

test('the share sheet stays with its page while a turn opens another', async () => {
  const canvas = createCanvasController();
  const open = (title: string) => canvas.openArtifact({ id: title, type: 'markdown', title, code: title });
  open('Tides');
  await renderUi(<CanvasWindow canvas={canvas} browsedProjectId={null} onLeaveProject={() => {}} />);
  fireEvent.press(screen.getByRole('button', { name: 'Share' }));
  const isPrivate = () => screen.getByRole('radio', { name: /^Private/ }).props.accessibilityState?.checked;
  fireEvent.press(screen.getByRole('radio', { name: /^Private/ }));
  expect(isPrivate()).toBe(true);

  act(() => open('Winds'));
  expect(canvas.state.snapshot().workspace.activeTabId).toBe('Winds');
  expect(isPrivate()).toBe(true);
});
