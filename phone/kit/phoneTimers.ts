// The app's timers in walks (tests of the phone app under Jest). On Android, they stop in the background.

import { Platform } from 'react-native';

const { setTimeout, setInterval, clearTimeout } = globalThis;

/** Timers for the simulated phone and the walks. They continue while the app is in the background. */
export { setInterval, setTimeout };

type Start = (run: () => void, ms?: number) => unknown;

const missed = new Map<number, () => void>();
let arePaused = false;

/** Returns `setTimeout` or `setInterval` for the app. A timer that is due during a pause runs afterwards. */
const pausable =
  (start: Start) =>
  (run: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) => {
    const fire = () => void (arePaused ? missed.set(timer, () => run(...values)) : run(...values));
    const timer = Number(start(fire, ms));
    return timer;
  };

function clear(timer: number) {
  missed.delete(timer);
  clearTimeout(timer);
}

const STEP_MS = 500;

/**
 * Counts steps instead of time. Compiling a screen can block a first run for long, and counts as one step, so that the
 * app's timeouts don't expire.
 */
const startInSteps: Start = (run, ms = 0) => {
  let stepsLeft = Math.max(1, Math.ceil(ms / STEP_MS));
  const step = Math.ceil(ms / stepsLeft);
  const timer = setInterval(() => {
    stepsLeft--;
    if (stepsLeft > 0) return;
    clearTimeout(timer);
    run();
  }, step);
  return timer;
};

export function installAppTimers() {
  const timers = { setTimeout: pausable(startInSteps), setInterval: pausable(setInterval) };
  Object.assign(globalThis, { ...timers, clearTimeout: clear, clearInterval: clear });
}

/**
 * Stops the app's timers while Android has it in the background. Those that were due run once when it is back.
 * Responses still arrive meanwhile.
 */
export function pauseTimers(isInBackground: boolean) {
  arePaused = isInBackground && Platform.OS === 'android';
  if (arePaused) return;
  for (const [timer, run] of missed) {
    missed.delete(timer);
    run();
  }
}
