/*
 * Tests the canvas window as a user meets it, with a real controller instead of a fake one. Each
 * test opens documents through the controller, renders the window, presses buttons or tabs by
 * their accessible names, and checks what is shown. The names and texts are the English copy, so
 * rewording that can break these tests.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import type { ArtifactType } from '@/canvas/data/artifactType';
import { type CanvasController, createCanvasController } from '@/canvas/stores/canvasController';
import { renderUi } from '@/testing/renderUi';
import { CanvasWindow } from './CanvasWindow';

// There is no router around the window here, so these hooks get fixed answers. Jest hoists this
// call above the imports.
jest.mock('expo-router', () => ({ useIsFocused: () => true, usePathname: () => '/' }));

test('a document of an unknown type opens as its code', async () => {
  const canvas = createCanvasController();
  // The cast lets in a type that the app doesn't know. It is opened first, so that the markdown
  // document is the active one at the start.
  for (const type of ['spreadsheet', 'markdown'] as ArtifactType[])
    canvas.openArtifact({ id: type, type, title: type, code: `The ${type}’s text` });
  await renderUi(<CanvasWindow canvas={canvas} browsedProjectId={null} onLeaveProject={() => {}} />);
  expect(screen.getByText('The markdown’s text')).toBeTruthy();
  // There are tabs to press only because two documents are open.
  fireEvent.press(screen.getByRole('tab', { name: 'spreadsheet' }));
  expect(screen.getByText('The spreadsheet’s text')).toBeTruthy();
});

test('the share sheet stays with its document when a reply opens another', async () => {
  const canvas = createCanvasController();
  const open = (title: string) => canvas.openArtifact({ id: title, type: 'markdown', title, code: title });
  open('Tides');
  await renderUi(<CanvasWindow canvas={canvas} browsedProjectId={null} onLeaveProject={() => {}} />);
  fireEvent.press(screen.getByRole('button', { name: 'Share' }));
  // A function, so that each check queries the current tree again.
  const isPrivate = () => screen.getByRole('radio', { name: /^Private/ }).props.accessibilityState?.checked;
  fireEvent.press(screen.getByRole('radio', { name: /^Private/ }));
  expect(isPrivate()).toBe(true);

  act(() => open('Winds'));
  // Makes sure that the other document did come to the front. Otherwise the last check would prove
  // nothing.
  expect(canvas.state.snapshot().workspace.activeTabId).toBe('Winds');
  expect(isPrivate()).toBe(true);
});

/**
 * Keeps the project in state, so that leaving it really takes the files away. The other tests have
 * no project and pass a function that does nothing.
 */
function ProjectFiles({ canvas }: { canvas: CanvasController }) {
  const [projectId, setProjectId] = useState<string | null>('p');
  return (
    <CanvasWindow canvas={canvas} browsedProjectId={projectId} onLeaveProject={() => setProjectId(null)} />
  );
}

test('a closed document opens in place of a project’s files', async () => {
  const canvas = createCanvasController();
  for (const id of ['Tides', 'Winds'])
    canvas.openArtifact({ id, type: 'markdown', title: id, code: `${id} text` });
  // “Tides” stays open, so the window still has an active tab beside the project.
  canvas.closeTab('Winds');
  await renderUi(<ProjectFiles canvas={canvas} />);
  fireEvent.press(screen.getByRole('button', { name: 'More' }));
  fireEvent.press(screen.getByText(/closed/));
  fireEvent.press(await screen.findByText('Winds'));
  expect(await screen.findByText('Winds text')).toBeTruthy();
});
