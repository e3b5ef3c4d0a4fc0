/*
 * Drives useStableRows through loading, lateness and a change of visibility, with fake timers in
 * place of real waiting.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { HomeAction } from './homeActions';
import { useStableRows } from './useStableRows';

afterEach(() => jest.useRealTimers());

test('the rows appear when everything has loaded or after a second, and then only change while they are hidden', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(
    ({ kinds, ...state }: { kinds: string; isLoading?: boolean; isOnScreen?: boolean }) => {
      const actions = kinds.split(' ').map((kind) => ({ kind }) as HomeAction);
      return useStableRows(actions, state)?.map(({ kind }) => kind);
    },
    { initialProps: { kinds: 'focus research write', isLoading: true } },
  );
  act(() => jest.advanceTimersByTime(900));
  // New suggestions during the wait don't restart it: 900 ms and the later 100 ms add up to the
  // full second.
  rerender({ kinds: 'resume focus research write', isLoading: true });
  expect(result.current).toBeUndefined();
  act(() => jest.advanceTimersByTime(100));
  expect(result.current).toEqual(['resume', 'focus', 'research']);

  // The meeting now ranks first, but the three visible rows still apply, so it has to wait.
  const all = 'meeting resume focus research write';
  rerender({ kinds: all });
  expect(result.current).toEqual(['resume', 'focus', 'research']);
  // One render off screen is enough to forget the old places and take the new order.
  rerender({ kinds: all, isOnScreen: false });
  rerender({ kinds: all });
  expect(result.current).toEqual(['meeting', 'resume', 'focus']);
});
