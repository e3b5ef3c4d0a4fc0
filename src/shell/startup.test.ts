/*
 * Replaces the reachability service with a mock that keeps the listener, so that the test can
 * report the connection by hand and see `startUp` pass it on to the query cache.
 */
import { QueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';
import type { Reachability } from '@/services/device/network/reachability.types';
import { queryClient } from '@/services/queryClient';
import { startUp } from './startup';

let mockReport: (reachability: Reachability) => void;
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability: (listener: typeof mockReport) => {
    mockReport = listener;
    return () => {};
  },
}));
const report = (isConnected: boolean) => mockReport({ isConnected, isInternetReachable: null, type: null });

test('queries that failed while offline are fetched again when the connection returns', async () => {
  startUp();
  // Mounting subscribes the client to the online manager, without which the returning connection
  // would refetch nothing.
  queryClient.mount();
  report(false);
  // Only the first call fails, so 'news' can only come from a second fetch.
  const queryFn = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue('news');
  const news = new QueryObserver(queryClient, { queryKey: ['news'], queryFn, retry: false });
  const stop = news.subscribe(() => {});
  await waitFor(() => expect(news.getCurrentResult().isError).toBe(true));

  report(true);
  await waitFor(() => expect(news.getCurrentResult().data).toBe('news'));
  stop();
  queryClient.clear();
});
