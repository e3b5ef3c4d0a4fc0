import { getEffortDial, resetEffortDial, seedEffortDial, setEffortDial } from './effortDial';

test('the saved level counts once, and only while the user has picked none', () => {
  seedEffortDial('quality');
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('quality');

  resetEffortDial();
  expect(getEffortDial()).toBe('balanced');
  setEffortDial('balanced');
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('balanced');

  resetEffortDial();
  seedEffortDial();
  seedEffortDial('savings');
  expect(getEffortDial()).toBe('balanced');
});
