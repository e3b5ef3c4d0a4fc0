/*
 * Simulates time for the voice engine: timers wait in a set until `pass` moves the clock through
 * them in order of their due times.
 */
import type { Clock } from '@/voice/engine/clock';

/** Lets everything continue that waits for a promise. */
export const settle = () => new Promise((resolve) => setImmediate(resolve));

/** Creates a clock that advances only when `pass` is called. */
export function createTestClock() {
  let now = 1_800_000_000_000;
  const timers = new Set<{ at: number; action: () => void; interval?: number }>();

  function add(delay: number, action: () => void, interval?: number) {
    const timer = { at: now + delay, action, interval };
    timers.add(timer);
    return () => void timers.delete(timer);
  }

  const clock: Clock = {
    now: () => now,
    after: (delay, action) => add(delay, action),
    every: (interval, action) => add(interval, action, interval),
  };

  return {
    ...clock,
    timerCount: () => timers.size,
    async pass(milliseconds: number) {
      const end = now + milliseconds;
      for (;;) {
        // Runs before every search, so that timers set by continuing promises still count in this
        // pass.
        await settle();
        const [next] = [...timers].filter(({ at }) => at <= end).sort((one, other) => one.at - other.at);
        now = next?.at ?? end;
        if (!next) return;
        // An interval of 40 within `pass(100)` runs at 40 and 80, then the clock stops at 100.
        if (next.interval) next.at += next.interval;
        else timers.delete(next);
        next.action();
      }
    },
  };
}
