/*
 * Checks with fake timers when `useComposerHint` moves on, pauses and starts over.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useComposerHint } from './useComposerHint';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the hints alternate while the field is empty, and a new list starts with its first one', () => {
  const { result, rerender } = renderHook(
    ({ lines, isActive }: { lines: string; isActive: boolean }) => useComposerHint([...lines], isActive),
    { initialProps: { lines: 'abc', isActive: true } },
  );
  const after = (seconds: number) => {
    act(() => jest.advanceTimersByTime(seconds * 1000));
    return result.current;
  };
  // The checks fall at 9, 10, 20, 30 and 45 seconds, after 0, 1, 2, 3 and 4 steps.
  expect([9, 1, 10, 10, 15].map(after)).toEqual(['a', 'b', 'c', 'a', 'b']);

  rerender({ lines: 'abc', isActive: false });
  expect(after(60)).toBe('b');
  rerender({ lines: 'abc', isActive: true });
  // The pause keeps the hint but drops the five seconds already waited, so "c" needs a full ten.
  expect([9, 1].map(after)).toEqual(['b', 'c']);

  rerender({ lines: 'xyz', isActive: true });
  expect(result.current).toBe('x');
});
