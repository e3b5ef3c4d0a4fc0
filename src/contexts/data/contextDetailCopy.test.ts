/*
 * Checks `relativeTime` at its borders: 25 February at ten is 23 hours short of seven days and
 * still a phrase, but at nine it becomes a date.
 */
import { getContextDetailCopy } from './contextDetailCopy';

const now = new Date(2026, 2, 4, 9).getTime();

test.each([
  [new Date(2026, 2, 4, 8, 59, 30), 'just now'],
  [new Date(2026, 2, 3, 12), '21 hours ago'],
  [new Date(2026, 2, 3, 8), 'yesterday'],
  [new Date(2026, 2, 2, 12), '2 days ago'],
  [new Date(2026, 1, 25, 10), '6 days ago'],
  [new Date(2026, 1, 25, 9), 'Feb 25, 2026'],
])('at nine on 4 March, %s is %s', (time, text) => {
  expect(getContextDetailCopy('en').relativeTime(time.getTime(), now).toLowerCase()).toBe(text.toLowerCase());
});
