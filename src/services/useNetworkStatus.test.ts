/*
 * Drives the hook with invented reachability reports and fake timers, to check when a drop becomes
 * visible as `isConnected: false`.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { Reachability } from './device/network/reachability.types';
import { useNetworkStatus } from './useNetworkStatus';

/**
 * Jest lifts the mock above the imports and lets its factory use outer variables only if their
 * names start with "mock".
 */
let mockReport: (reachability: Reachability) => void;
jest.mock('./device/network/reachability', () => ({
  subscribeReachability: (listener: typeof mockReport) => {
    mockReport = listener;
    return () => {};
  },
}));

test('only a drop of four seconds counts as offline', () => {
  jest.useFakeTimers();
  const { result } = renderHook(useNetworkStatus);
  const report = (isConnected: boolean | null, isInternetReachable: boolean | null, type: string | null) =>
    act(() => mockReport({ isConnected, isInternetReachable, type }));
  const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
  expect(result.current).toEqual({ isConnected: true, isInternetReachable: null, type: null });

  report(true, true, 'wifi');
  report(true, false, null);
  expect(result.current).toEqual({ isConnected: true, isInternetReachable: false, type: 'wifi' });
  wait(3999);
  // Unknown values count as online, so this cancels the timer 1 ms before it fires, and the next
  // 4000 ms pass without a change.
  report(null, null, 'cellular');
  wait(4000);
  expect(result.current).toEqual({ isConnected: true, isInternetReachable: null, type: 'cellular' });

  report(false, null, 'none');
  wait(2000);
  // A repeated offline report doesn't restart the timer: 2000 + 2000 ms since the first one make
  // four seconds.
  report(false, false, 'none');
  wait(2000);
  expect(result.current).toEqual({ isConnected: false, isInternetReachable: false, type: 'none' });
  report(true, null, 'wifi');
  expect(result.current).toEqual({ isConnected: true, isInternetReachable: null, type: 'wifi' });
});
