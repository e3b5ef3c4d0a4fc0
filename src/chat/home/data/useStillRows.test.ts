/*
 * Follows the rows of useStillRows from loading to a later change of the suggestions, with fake
 * timers for the wait. The kinds are joined into one string, so that an expectation covers both
 * selection and order.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { HomeAction } from './homeActions';
import { useStillRows } from './useStillRows';

const show = (kinds: string) => kinds.split(' ').map((kind) => ({ kind }) as HomeAction);

// Restores the real clock even if an expectation fails midway.
afterEach(() => jest.useRealTimers());

test('the rows wait for their answers, for a second at most, and then stay in their places', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(
    ({ kinds, isLoading }: { kinds: string; isLoading: boolean }) =>
      useStillRows(show(kinds), isLoading)
        ?.map(({ kind }) => kind)
        .join(' '),
    { initialProps: { kinds: 'focus research write', isLoading: true } },
  );
  act(() => jest.advanceTimersByTime(900));
  rerender({ kinds: 'resume focus research', isLoading: true });
  expect(result.current).toBeUndefined();
  act(() => jest.advanceTimersByTime(100));
  expect(result.current).toBe('resume focus research');
  // The expected order leaves "resume" and "focus" in place and puts "meeting" where "research"
  // was.
  rerender({ kinds: 'meeting resume focus', isLoading: false });
  expect(result.current).toBe('resume focus meeting');
});
