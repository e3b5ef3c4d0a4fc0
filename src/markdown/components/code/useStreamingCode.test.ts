/*
 * Checks with fake timers that the hook recolours in steps of 100 ms, loses no text between them,
 * and handles replaced code and the end of streaming.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useStreamingCode } from './useStreamingCode';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('the coloured part is updated in steps, however fast the code arrives', () => {
  const { result, rerender } = renderHook(
    ({ code, enabled }: { code: string; enabled: boolean }) => useStreamingCode(code, enabled),
    { initialProps: { code: 'a', enabled: true } },
  );
  const steps: string[] = [];
  // One character arrives every 10 ms. The timer starts at length 2 and fires 100 ms later, at
  // length 11, then again at 21 and 31.
  for (let length = 2; length <= 31; length++) {
    rerender({ code: 'a'.repeat(length), enabled: true });
    pass(10);
    const { highlighted, tail } = result.current;
    expect(highlighted + tail).toBe('a'.repeat(length));
    if (steps.at(-1) !== highlighted) steps.push(highlighted);
  }
  expect(steps.map(({ length }) => length)).toEqual([1, 11, 21, 31]);

  // If another text replaces the code, it stays uncoloured until the next step.
  rerender({ code: 'b', enabled: true });
  expect(result.current).toEqual({ highlighted: '', tail: 'b' });
  pass(100);
  expect(result.current).toEqual({ highlighted: 'b', tail: '' });

  // Switching off mid-step returns everything as highlighted at once, without waiting for the
  // timer.
  rerender({ code: 'bc', enabled: true });
  rerender({ code: 'bc', enabled: false });
  expect(result.current).toEqual({ highlighted: 'bc', tail: '' });
});
