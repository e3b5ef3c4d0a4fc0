/*
 * Tests the lock of the navigation guard with fake timers, once with a scheduler that runs after
 * 100 ms and once with one that never runs, so that only the two-second timer can release the
 * lock.
 */
import { createNavigationGuard } from './navigationGuard';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a second press is ignored until the first one has navigated, even if that throws', () => {
  const guard = createNavigationGuard((run) => setTimeout(run, 100));
  const second = jest.fn();
  guard.navigate(jest.fn(), () => {
    throw new Error('No such route');
  });
  expect(guard.navigate(second, second)).toBe(false);
  // The error leaves through the timer's callback, after the guard's `finally` has released the
  // lock.
  expect(() => jest.advanceTimersByTime(100)).toThrow('No such route');
  expect(second).not.toHaveBeenCalled();
  expect(guard.isLocked()).toBe(false);
});

test('a navigation that never runs blocks others for two seconds', () => {
  const guard = createNavigationGuard(jest.fn());
  guard.navigate(jest.fn(), jest.fn());
  jest.advanceTimersByTime(1999);
  expect(guard.isLocked()).toBe(true);
  jest.advanceTimersByTime(1);
  expect(guard.navigate(jest.fn(), jest.fn())).toBe(true);
});
