/*
 * Checks what closes the dial to a saved level, namely a choice or a first seed, even one without
 * a level, and that a reset opens it again.
 */
import { getEffortDial, resetEffortDial, seedEffortDial, setEffortDial } from './effortDial';

test('the saved level is applied once, and only if the user hasn’t chosen one', () => {
  seedEffortDial('quality');
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('quality');

  resetEffortDial();
  expect(getEffortDial()).toBe('balanced');
  // Choosing the default level still counts as a choice.
  setEffortDial('balanced');
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('balanced');

  resetEffortDial();
  seedEffortDial();
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('balanced');
});
