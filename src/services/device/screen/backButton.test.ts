/** @jest-environment jsdom */
import { layerToClose, letBackButtonCloseLayers, useBackButton } from './backButton.web';

// Effects run at once and their cleanups are dropped, so the hook works outside a component and
// its handler stays registered.
jest.mock('react', () => ({
  useEffect: (run: () => void) => run(),
  useEffectEvent: (handler: () => void) => handler,
}));
jest.mock('../input/focusOnDesktop.web', () => ({ hasMouse: () => true }));

test('at a computer, the back button closes layers until the last document or picture has closed', () => {
  useBackButton(() => {});
  const closeDocument = letBackButtonCloseLayers();
  const closePicture = letBackButtonCloseLayers();
  closePicture();
  // The count has only fallen from 2 to 1.
  expect(layerToClose()).toBeDefined();
  closeDocument();
  expect(layerToClose()).toBeUndefined();
});
