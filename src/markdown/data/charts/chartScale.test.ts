/*
 * Checks which round values an axis gets, and where values lie on it. `lo` and `hi` have to match
 * the first and last tick, or be undefined if there is no finite value.
 */
import { chartScale, scalePosition } from './chartScale';

test.each([
  [[3, 7, 12], true, [0, 5, 10, 15]],
  [[10, 20], false, [5, 10, 15, 20, 25]],
  [[5], false, [4.6, 4.8, 5, 5.2, 5.4]],
  [[0], false, [-1, -0.5, 0, 0.5, 1]],
  [[0, 0], true, [0, 0.25, 0.5, 0.75, 1]],
  [[-4, 9], true, [-5, 0, 5, 10]],
  [[0.12, 0.5, 0.97], false, [0, 0.25, 0.5, 0.75, 1, 1.25]],
  [[Number.NaN], true, undefined],
])('an axis for %p, with zero: %p', (values, includesZero, ticks) => {
  const scale = chartScale(values, includesZero);
  expect(scale?.ticks).toEqual(ticks);
  expect([scale?.lo, scale?.hi]).toEqual([ticks?.[0], ticks?.at(-1)]);
});

test('a value is within the axis, however large the numbers are', () => {
  const scale = { lo: -5, hi: 10, ticks: [] };
  expect([-9, -5, 0, 10, 11].map((value) => scalePosition(scale, value))).toEqual([0, 0, 1 / 3, 1, 1]);
  // The difference between these two is too large for a number, so the axis has just the values
  // themselves as ticks.
  const huge = chartScale([-1.7e308, 1.7e308], false);
  expect(huge && [-1.7e308, 0, 1.7e308].map((value) => scalePosition(huge, value))).toEqual([0, 0.5, 1]);
});
