/*
 * Pins how relative times round and how snapshots are grouped by local day. Both functions get the
 * same fixed `now`, noon on March 1, 2027 in device time, so no result depends on the real clock.
 */
import { formatRelativeTime, groupByDay } from './snapshotDays';
import type { CanvasSnapshotSummary } from './snapshots';

const now = new Date(2027, 2, 1, 12);

test.each([
  [-5, 'now'],
  [89, '1 minute ago'],
  [90, '2 minutes ago'],
  [3570, '1 hour ago'],
  [84_570, 'Feb 28, 12:30 PM'],
])('%d seconds ago is %j', (seconds, text) => {
  // 84,570 seconds round to 1410 minutes and then to 24 hours, so the date is shown although only
  // 23.5 hours have passed.
  const time = new Date(now.getTime() - seconds * 1000).toISOString();
  // Intl may put a narrow no-break space before "PM".
  expect(formatRelativeTime(time, 'en-US', now.getTime()).replace(/\s/g, ' ')).toBe(text);
});

test('days begin at midnight on the device, and the newest comes first', () => {
  const times = [new Date(2027, 1, 28, 23, 59), new Date(2026, 2, 1), new Date(2027, 2, 1, 0, 1)];
  const snapshots = times.map((time) => ({ createdAt: time.toISOString() }) as CanvasSnapshotSummary);
  const days = groupByDay(snapshots, { tag: 'en-US', today: 'Today', yesterday: 'Yesterday' }, now);
  expect(days.map(({ title }) => title)).toEqual(['Today', 'Yesterday', 'Sun, Mar 1']);
});
