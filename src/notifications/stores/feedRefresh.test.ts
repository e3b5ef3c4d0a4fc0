/*
 * Tests when the notification feed is refreshed: after events, on a timer, and when the app, the
 * channel or the connection returns. Time is faked, and the refreshes are counted as calls to
 * `invalidateQueries`. `beforeEach` starts `keepFeedFresh` in the foreground; the tests then send
 * channel statuses through `mockJoins`, app states through `moveTo` and let time run with `pass`.
 */
import { QueryObserver } from '@tanstack/react-query';
import { AppState, type AppStateStatus } from 'react-native';
import { subscribeReachability } from '@/services/device/network/reachability';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { wait } from '@/services/timing';
import { keepFeedFresh, scheduleFeedRefresh } from './feedRefresh';

jest.mock('@/services/device/system/push', () => ({ push: { onArrival: () => () => {} } }));
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability: jest.fn(() => () => {}),
}));
jest.mock('@/services/session/session', () => ({ getCurrentSession: async () => null }));
jest.mock('@/services/session/supabase', () => ({
  getActiveRegionIdSync: () => 'sg',
  clientFor: () => ({
    realtime: { setAuth() {} },
    removeChannel() {},
    channel() {
      // `on` returns the channel itself so that listeners can be chained, and `subscribe` keeps
      // the status callback instead of connecting.
      const channel = { on: () => channel, subscribe: (hear: () => void) => mockJoins.push(hear) };
      return channel;
    },
  }),
}));

/** One function for each channel that was opened. Calling it sends a status, as the server would. */
const mockJoins: ((status: string) => void)[] = [];
const refreshes = jest.spyOn(queryClient, 'invalidateQueries');
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
let stop = () => {};

function moveTo(state: AppStateStatus) {
  AppState.currentState = state;
  // Reaches the listeners added since `clearAllMocks` ran, so those of earlier tests aren't
  // called.
  for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener(state);
}

beforeEach(async () => {
  // Has to come before `keepFeedFresh`, so that its interval and its delays use the fake clock.
  jest.useFakeTimers();
  jest.clearAllMocks();
  mockJoins.length = 0;
  AppState.currentState = 'active';
  stop = keepFeedFresh('maya');
  // Lets pending promises finish, as the channel is opened asynchronously and tests use
  // `mockJoins[0]` right away.
  await pass(0);
});
afterEach(() => stop());

test('several events in a row cause one refresh, 250 ms after the last', async () => {
  for (let event = 0; event < 5; event++) {
    scheduleFeedRefresh();
    // One millisecond short of the delay of 250 ms, so each event starts the wait again. After
    // five events 1245 ms have passed without a refresh, and `pass(1)` completes the last wait.
    await pass(249);
  }
  expect(refreshes).not.toHaveBeenCalled();
  await pass(1);
  expect(refreshes).toHaveBeenCalledTimes(1);
});

test('an event during the first load causes another load, so that the older response doesn’t stay', async () => {
  let stored = 'before';
  const feed = new QueryObserver(queryClient, {
    queryKey: queryKeys.notifications.feed,
    async queryFn() {
      // Reads the value when the request starts, as a server would. The first response is thus
      // 'before', although it arrives at 1000 ms, after the change at 100 ms.
      const response = stored;
      await wait(1000);
      return response;
    },
  });
  const unsubscribe = feed.subscribe(() => {});
  await pass(100);
  stored = 'after';
  scheduleFeedRefresh();
  await pass(3000);
  expect(feed.getCurrentResult().data).toBe('after');
  unsubscribe();
  queryClient.clear();
});

test('refreshes when the app returns from the background and every 15 minutes after that, but never in the background', async () => {
  moveTo('background');
  scheduleFeedRefresh();
  await pass(3_600_000);
  expect(refreshes).not.toHaveBeenCalled();
  moveTo('active');
  // The return causes a refresh after 250 ms. The timer, started at the same moment, fires at
  // 900,000 ms, but its refresh also waits 250 ms, so the second one is counted only after the
  // next `pass`.
  await pass(900_000);
  expect(refreshes).toHaveBeenCalledTimes(1);
  await pass(250);
  expect(refreshes).toHaveBeenCalledTimes(2);
});

test('refreshes when the channel or the connection returns, but not at their first report', async () => {
  const setOnline = (isInternetReachable: boolean) =>
    jest
      .mocked(subscribeReachability)
      .mock.lastCall?.[0]({ isConnected: true, isInternetReachable, type: 'wifi' });
  mockJoins[0]?.('SUBSCRIBED');
  setOnline(true);
  await pass(1000);
  expect(refreshes).not.toHaveBeenCalled();
  mockJoins[0]?.('SUBSCRIBED');
  // The pauses keep the two causes apart. Without them, both would fall into one delay and count
  // as a single refresh.
  await pass(1000);
  setOnline(false);
  setOnline(true);
  await pass(1000);
  expect(refreshes).toHaveBeenCalledTimes(2);
});

test('a channel that keeps closing isn’t opened again until the app returns to the foreground', async () => {
  for (const pause of [500, 2000, 5000, 15_000, 60_000, 600_000]) {
    mockJoins.at(-1)?.('CLOSED');
    await pass(pause);
  }
  // The channel from `beforeEach` and five reopened ones make six, although there were six
  // closings.
  expect(mockJoins).toHaveLength(6);
  moveTo('active');
  await pass(0);
  expect(mockJoins).toHaveLength(7);
});

test('after a sign-out, nothing is refreshed and no channel is opened', async () => {
  scheduleFeedRefresh();
  mockJoins[0]?.('CLOSED');
  // Stops while a refresh and a reopening are still waiting, so both have to be cancelled. The
  // call after it must be ignored too.
  stop();
  scheduleFeedRefresh();
  await pass(3_600_000);
  expect(refreshes).not.toHaveBeenCalled();
  expect(mockJoins).toHaveLength(1);
});
