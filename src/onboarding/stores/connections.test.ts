/*
 * Exercises the sign-in tracking of `createConnections` on a clock that starts at 0 and moves only
 * when a test advances it. `setUp` supplies fake requests and hands back what they leave behind:
 * the times at which the service was asked, the reports sent to it, and each card's status as
 * text. The tests compare these traces with the refresh schedule and with the rule that one app at
 * a time is awaited.
 */
import type { ConnectedApp } from '@/marketplace/data/agentConnections';
import { createStore } from '@/services/createStore';
import { wait } from '@/services/timing';
import type { OnboardingConnection } from '../data/connectableApps';
import { type ConnectionsOptions, createConnections } from './connections';

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

function setUp({
  connectedAt = Infinity,
  readingTakes = 0,
  ...options
}: Partial<ConnectionsOptions> & { connectedAt?: number; readingTakes?: number } = {}) {
  // The clock starts at 0 and opening takes no fake time, so each entry is also the delay since
  // the user's return.
  const readings: number[] = [];
  const report = jest.fn().mockResolvedValue({});
  const connectionList = createStore<OnboardingConnection[]>([]);
  const connections = createConnections({
    connectionList,
    hasSession: () => true,
    onConnectionUpdate() {},
    authorize: async () => ({ redirectUrl: 'link' }),
    openConnectionUrl: async () => true,
    report,
    async fetchAgentConnections() {
      readings.push(Date.now());
      if (readingTakes) await wait(readingTakes);
      // Evaluated after the wait, so a slow request answers with what is true at its end. The slug
      // is spelled unlike the `google_drive` that the tests open, so a match depends on comparing
      // keys instead of names.
      return { connected: Date.now() >= connectedAt ? [{ slug: 'Google-Drive' } as ConnectedApp] : [] };
    },
    ...options,
  });
  const statuses = () => connectionList.snapshot().map(({ app, status }) => `${app} ${status}`);
  return { ...connections, readings, report, statuses };
}

// With requests of 20 seconds, the first ends before 30,000 and finds nothing. The check due at
// 15,000 therefore waits for it and asks again at 20,000, which succeeds at 40,000, although the
// card went back to "suggested" at 16,000.
test.each([
  ['a sign-in that was abandoned', {}, [0, 1000, 3000, 7000, 15_000], 'suggested', 0],
  ['a sign-in that the service learns of late', { connectedAt: 2000 }, [0, 1000, 3000], 'connected', 1],
  ['a slow service', { readingTakes: 4000 }, [0, 7000, 15_000], 'suggested', 0],
  [
    'a request that is still running at the last check',
    { readingTakes: 20_000, connectedAt: 30_000 },
    [0, 20_000],
    'connected',
    1,
  ],
])('after %s', async (_, options, times, status, reports) => {
  const { openConnection, readings, report, statuses } = setUp(options);
  expect(await openConnection('google_drive')).toEqual({ ok: true });
  expect(statuses()).toEqual(['google_drive popup_opened']);
  await jest.runAllTimersAsync();
  expect(readings).toEqual(times);
  expect(statuses()).toEqual([`google_drive ${status}`]);
  expect(report).toHaveBeenCalledTimes(reports);
});

test('a report that failed is sent again by the next refresh', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { openConnection, report, statuses } = setUp({ connectedAt: 0 });
  // The status is set only after a report succeeds, so the app stays pending and the check at 1000
  // picks it up again.
  report.mockRejectedValueOnce(new Error('Offline'));
  await openConnection('google_drive');
  await jest.advanceTimersByTimeAsync(999);
  expect(statuses()).toEqual(['google_drive popup_opened']);
  await jest.advanceTimersByTimeAsync(1);
  expect(statuses()).toEqual(['google_drive connected']);
});

test('the page opens within the press, while its link is being prepared, and only once', async () => {
  const openConnectionUrl = jest.fn().mockResolvedValue(true);
  const { openConnection, statuses } = setUp({ openConnectionUrl });
  const openings = [openConnection('slack'), openConnection('slack')];
  // Checked before anything is awaited: the page must be requested synchronously, with the link
  // passed as a promise.
  expect(openConnectionUrl).toHaveBeenCalledTimes(1);
  expect(await openConnectionUrl.mock.lastCall?.[1]).toBe('link');
  await Promise.all(openings);
  expect(statuses()).toEqual(['slack popup_opened']);
});

test('no card keeps spinning when another app is opened, the call ends, or the page is blocked', async () => {
  const { openConnection, stopRefreshing, statuses } = setUp({
    openConnectionUrl: async (app) => app !== 'zoom',
  });
  await openConnection('slack');
  await openConnection('notion');
  // Opening Notion ends the wait for Slack first, so two cards are never waiting together.
  expect(statuses()).toEqual(['slack suggested', 'notion popup_opened']);
  stopRefreshing();
  expect(statuses()).toEqual(['slack suggested', 'notion suggested']);
  expect(await openConnection('zoom')).toMatchObject({ ok: false });
  expect(statuses().at(-1)).toBe('zoom suggested');
});
