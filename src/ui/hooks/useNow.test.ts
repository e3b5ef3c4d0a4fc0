/*
 * Drives the hook with a fake clock and a captured app-state listener, so that time and foreground
 * changes happen only when the test asks.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { useNow } from './useNow';

afterEach(() => jest.useRealTimers());

test('the time is updated each minute, not in the background, and when the user returns', () => {
  jest.useFakeTimers({ now: 0 });
  AppState.currentState = 'active';
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  const { result } = renderHook(() => useNow());
  const goTo = (state: 'active' | 'background') => act(() => listen.mock.lastCall?.[1](state));

  act(() => jest.advanceTimersByTime(90_000));
  expect(result.current).toBe(60_000);
  goTo('background');
  act(() => jest.advanceTimersByTime(600_000));
  expect(result.current).toBe(60_000);
  // Returning reads the clock at once, without waiting for the next interval: 90,000 + 600,000 =
  // 690,000.
  goTo('active');
  expect(result.current).toBe(690_000);
});
