/*
 * Checks the pace of polling, the shared poller and the joining of pages. The pace is tested as
 * plain calculation with a fixed `NOW`. The poller runs against a real query client with fake
 * timers, and the test counts calls of the query function; its steps build on each other, so their
 * order matters.
 */
import { focusManager, QueryClient, QueryObserver } from '@tanstack/react-query';
import { queryKeys } from '@/services/queryKeys';
import { readMeeting } from './meeting';
import { mergeMeetingPages, nextMeetingsPage } from './meetings';
import { retainMeetingsPoller } from './meetingsPoller';
import { nextPollDelayMs, trackStatusSince } from './pollPace';

const NOW = Date.parse('2026-03-02T10:00:00Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
/**
 * The status doubles as the id, so meetings with different statuses count as different meetings
 * unless `values` sets an id.
 */
const meeting = (bot_status: string, values: object = {}) =>
  readMeeting({ id: bot_status, bot_status, updated_at: inSeconds(0), ...values });

// The last column is the pause in milliseconds, or null for no polling. A meeting due in ten
// minutes gives 480,000, which is two minutes before its start.
test.each([
  ['nothing in progress', [meeting('done'), meeting('fatal')], null],
  ['processing since just now', [meeting('processing')], 5000],
  ['processing for five minutes', [meeting('processing', { updated_at: inSeconds(-300) })], 30_000],
  ['recording for an hour', [meeting('recording', { updated_at: inSeconds(-3600) })], 60_000],
  ['due in three hours', [meeting('pending', { scheduled_at: inSeconds(10_800) })], 3_600_000],
  ['due in ten minutes', [meeting('pending', { scheduled_at: inSeconds(600) })], 480_000],
  [
    'booked long ago, due in 90 s',
    [meeting('pending', { scheduled_at: inSeconds(90), updated_at: inSeconds(-9000) })],
    5000,
  ],
  ['the more urgent of two', [meeting('recording'), meeting('joining')], 5000],
])('the pause before the next poll: %s', (_, meetings, delay) => {
  // The empty map means that no status was seen before, so only the records tell how long each has
  // lasted.
  expect(nextPollDelayMs(meetings, trackStatusSince(new Map(), meetings, NOW), NOW)).toBe(delay);
});

test('a status that changes while it is polled counts from that moment', () => {
  const before = trackStatusSince(new Map(), [meeting('recording', { id: 'a' })], NOW);
  // By `updated_at` alone, this status would be five minutes old and give 30,000, as in the table
  // above. The change seen since `before` has to win.
  const after = [meeting('processing', { id: 'a', updated_at: inSeconds(-300) })];
  expect(nextPollDelayMs(after, trackStatusSince(before, after, NOW), NOW)).toBe(5000);
});

test('all screens share one poller, which pauses in the background and stops with the last screen', async () => {
  // The fake clock has to be in place before the poller sets its first timer.
  jest.useFakeTimers({ now: NOW });
  const client = new QueryClient();
  const queryFn = jest.fn(async () => ({ meetings: [meeting('processing')] }));
  const stopObserving = new QueryObserver(client, { queryKey: queryKeys.meetings.list, queryFn }).subscribe(
    () => {},
  );
  const [releaseFirst, releaseSecond] = [retainMeetingsPoller(client), retainMeetingsPoller(client)];
  const fetchesWithin = async (ms: number) => {
    // Clears the counted calls but keeps the implementation, including a rejection queued for the
    // next call.
    queryFn.mockClear();
    await jest.advanceTimersByTimeAsync(ms);
    return queryFn.mock.calls.length;
  };

  // Two holders, yet one fetch every five seconds: a poller for each would double the count.
  expect(await fetchesWithin(10_100)).toBe(2);
  releaseFirst();
  queryFn.mockRejectedValueOnce(new Error('offline'));
  // The client may retry the failed fetch by itself, so only a lower limit is certain. Polling has
  // to outlast both the error and the first release.
  expect(await fetchesWithin(12_000)).toBeGreaterThanOrEqual(2);
  focusManager.setFocused(false);
  expect(await fetchesWithin(20_000)).toBe(0);
  focusManager.setFocused(true);
  // After the return to the foreground, a full pause of five seconds passes before the next fetch.
  expect(await fetchesWithin(4900)).toBe(0);
  expect(await fetchesWithin(200)).toBe(1);
  releaseSecond();
  expect(await fetchesWithin(120_000)).toBe(0);

  stopObserving();
  client.clear();
  jest.useRealTimers();
});

test('older pages load while there are more, and a meeting that moved to the next page shows once', () => {
  // Two pages of 20 cover 40 meetings, so only a 41st needs page 3.
  expect([40, 41].map((total) => nextMeetingsPage({ page: 2, limit: 20, total }))).toEqual([undefined, 3]);
  // With a limit of 0, no page would ever reach the total, and loading would never end.
  expect(nextMeetingsPage({ page: 1, limit: 0, total: 5 })).toBeUndefined();
  const [fresh, stale, other] = [
    { id: 'a', title: 'new' },
    { id: 'a', title: 'old' },
    { id: 'b', title: '' },
  ];
  // The first copy of an id wins, so the newest page replaces outdated data from an older one.
  expect(mergeMeetingPages([fresh], [[stale, other]])).toEqual([fresh, other]);
});
