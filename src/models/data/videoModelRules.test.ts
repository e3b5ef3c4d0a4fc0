/*
 * Checks which durations are offered and stored for model families with their own limits, and for
 * other models.
 */
import { getVideoDurationOptions, normalizeVideoDuration } from './videoModelRules';

// The id with "-turbo" isn't an exact match for Seedance 2.5, so it gets the usual steps instead
// of every second from 4.
test.each([
  ['bytedance/seedance-2.0-fast', 6.7, [4, 5, 6]],
  ['bytedance/seedance-2.5', 3, []],
  ['bytedance/seedance-2.5-turbo', 12, [5, 10]],
  ['minimax/minimax-h3', 30, [5, 10, 15]],
  [null, 20, [5, 10, 15, 20]],
])('%s, up to %d seconds, offers %j', (id, max, offered) => {
  expect(getVideoDurationOptions(id, max, [5, 10, 15, 20, 25, 30])).toEqual(offered);
});

// 4.5 is equally far from 4 and 5, and the stable sort keeps the shorter. A maximum of 3 is below
// the family's shortest, 4, so it is stored itself.
test.each([
  ['bytedance/seedance-2.0', 20, 30, 15],
  ['bytedance/seedance-2.0', 4.5, 30, 4],
  ['minimax/hailuo-3', 3, null, 5],
  ['bytedance/seedance-2.5', 12, 10, 10],
  ['bytedance/seedance-2.5', 8, 3, 3],
  ['other/model', 45, 30, 30],
  ['other/model', 45, 0, 45],
])('%s stores %d seconds, up to %s, as %d', (id, chosen, max, stored) => {
  expect(normalizeVideoDuration(id, chosen, max)).toBe(stored);
});
