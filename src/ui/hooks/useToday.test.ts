/*
 * Starts one minute before local midnight and checks that the value moves to the next day without
 * a new render from outside.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useToday } from './useToday';

afterEach(() => jest.useRealTimers());

test('the day changes at midnight', () => {
  jest.useFakeTimers({ now: new Date('2025-03-15T23:59') });
  const { result } = renderHook(useToday);
  expect(result.current).toBe(new Date('2025-03-15T00:00').getTime());
  act(() => jest.advanceTimersByTime(61_000));
  expect(result.current).toBe(new Date('2025-03-16T00:00').getTime());
});
