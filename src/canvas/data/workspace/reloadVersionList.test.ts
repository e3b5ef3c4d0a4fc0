/*
 * Simulates a service whose list gains a version about three seconds after the reload starts, and
 * checks on fake time that the cached list catches up.
 */
import { QueryObserver } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { reloadVersionList } from './reloadVersionList';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['one that was read before', true],
  ['one that opens only after the save', false],
])('the list is reloaded until it has the new version: %s', async (_list, isOpenBefore) => {
  // Each case needs its own key, because both share the query client's cache.
  const chatId = `${isOpenBefore}`;
  let stored = [{ id: 'old' }];
  const queryFn = jest.fn(async () => stored);
  const open = () =>
    new QueryObserver(queryClient, { queryKey: queryKeys.canvas.snapshots(chatId), queryFn });
  const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
  const early = isOpenBefore ? open().subscribe(() => {}) : null;
  await pass(100);
  void reloadVersionList(chatId);
  // In the second case nothing was cached when the reload began, so the first list that loads
  // supplies the id to compare with.
  const close = early ?? open().subscribe(() => {});

  await pass(2900);
  stored = [{ id: 'new' }, ...stored];
  await pass(2000);
  expect(queryClient.getQueryData(queryKeys.canvas.snapshots(chatId))).toEqual(stored);
  close();
});
