/*
 * Checks which items `longestRun` leaves in place, with and without a held one.
 */
import { longestRun } from './longestRun';

const itself = (number: number) => number;

test('as few items as possible have to move, and never the held one', () => {
  expect(longestRun([5, 1, 2, 3, 4], itself)).toEqual([1, 2, 3, 4]);
  expect(longestRun([1, 2, 3, 4, 0], itself)).toEqual([1, 2, 3, 4]);
  expect(longestRun([1, 2, 3, 4, 0], itself, 0)).toEqual([0]);
  // Without the held 9, the result would be [3, 4, 5].
  expect(longestRun([3, 9, 1, 4, 5], itself, 9)).toEqual([3, 9]);
  expect(longestRun([], itself)).toEqual([]);
});
