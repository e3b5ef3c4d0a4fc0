/*
 * Checks both sides of the dismissal limits, which are exclusive: exactly 100 points, 0.5 points
 * per millisecond or an offset of -56 is not enough.
 */
import { shouldDismissFromOverscroll, shouldDismissSheet } from './sheetDismissal';

// Either limit suffices: 10 points is a short drag, but at 0.51 it still dismisses.
test.each([
  { distance: 100, speed: 0, dismisses: false },
  { distance: 101, speed: 0, dismisses: true },
  { distance: 10, speed: 0.5, dismisses: false },
  { distance: 10, speed: 0.51, dismisses: true },
])('a drag of $distance at $speed dismisses: $dismisses', ({ distance, speed, dismisses }) => {
  expect(shouldDismissSheet(distance, speed)).toBe(dismisses);
});

test('a list closes its sheet when it was pulled down more than 56 points beyond its top', () => {
  expect([-56, -57].map(shouldDismissFromOverscroll)).toEqual([false, true]);
});
