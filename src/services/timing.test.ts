/*
 * Checks `debounce` and `pollUntil` with fake timers, so that each test decides how much time
 * passes and can name the exact millisecond at which something runs.
 */
import { debounce, pollUntil } from './timing';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a debounced action runs once, with the last values, after a pause or when flushed', () => {
  const saved: string[] = [];
  const save = debounce((text: string) => saved.push(text), 100);
  save('a');
  jest.advanceTimersByTime(99);
  save('ab');
  jest.advanceTimersByTime(99);
  expect(saved).toEqual([]);
  // The second call restarted the pause at 99 ms, so 'ab' is due at 199 ms and not before.
  jest.advanceTimersByTime(1);
  save('abc');
  save.flush();
  save.flush();
  save('dropped');
  save.cancel();
  jest.runAllTimers();
  expect(saved).toEqual(['ab', 'abc']);
});

// The first call sets the limit to 250 ms, so the call at 240 waits only 10 ms. The call at 300
// starts a new limit of 550 ms, which the call at 540 meets.
test('calls that never pause delay a debounced action only up to its limit', () => {
  const saved: number[] = [];
  const save = debounce((time: number) => saved.push(time), 100, { withinMs: 250 });
  for (let time = 0; time < 600; time += 60) {
    save(time);
    jest.advanceTimersByTime(60);
  }
  jest.runAllTimers();
  expect(saved).toEqual([240, 540]);
});

// Reads start at 0, 100, 200 and 300 ms. With a timeout of 250 ms, the third read is the last,
// because 200 + 100 is past the deadline.
test.each([
  ['the value arrives', {}, 4, 4],
  ['the time is over', { timeoutMs: 250 }, null, 3],
  ['the maximum of readings is reached', { maxReadings: 2 }, null, 2],
])('polling ends when %s', async (_case, limits, outcome, readings) => {
  let count = 0;
  const polling = pollUntil(async () => ++count, { isDone: (n) => n === 4, intervalMs: 100, ...limits });
  await jest.runAllTimersAsync();
  expect([await polling, count]).toEqual([outcome, readings]);
});

test('cancelled polling reads no more', async () => {
  const controller = new AbortController();
  const read = jest.fn(async () => 0);
  const polling = pollUntil(read, { isDone: () => false, intervalMs: 100, signal: controller.signal });
  await jest.advanceTimersByTimeAsync(50);
  controller.abort();
  await expect(polling).rejects.toMatchObject({ name: 'AbortError' });
  // The abort comes during the pause, and must also clear its timer.
  expect([read.mock.calls.length, jest.getTimerCount()]).toEqual([1, 0]);
});
