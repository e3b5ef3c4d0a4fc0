/*
 * Runs argument lists through the function: limits of 0 and 0.5 are ignored, and disallowed
 * scaling gives 1.
 */
import { searchTextScale } from './searchTextScale';

test.each<[Parameters<typeof searchTextScale>, number]>([
  [[1.5], 1.5],
  [[1.5, true, 1.2], 1.2],
  [[1.5, true, 0.5], 1.5],
  [[1.5, true, 0], 1.5],
  [[1.5, false], 1],
  [[undefined], 1],
])('searchTextScale(%j) is %d', (given, scale) => {
  expect(searchTextScale(...given)).toBe(scale);
});
