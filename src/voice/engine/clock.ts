import type { Stop } from '@/services/watchStores';

/** An engine's time functions, which tests can control. Each timer returns a function that stops it. */
export type Clock = {
  now: () => number;
  after: (milliseconds: number, action: () => void) => Stop;
  every: (milliseconds: number, action: () => void) => Stop;
};

export const realClock: Clock = {
  now: () => Date.now(),
  after(milliseconds, action) {
    const timer = setTimeout(action, milliseconds);
    return () => clearTimeout(timer);
  },
  every(milliseconds, action) {
    const timer = setInterval(action, milliseconds);
    return () => clearInterval(timer);
  },
};
