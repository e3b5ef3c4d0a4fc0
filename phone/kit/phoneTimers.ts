import { Platform } from 'react-native';

const { setTimeout, setInterval, clearTimeout } = globalThis;

/** Timers for the simulated phone and the walks. They continue while the app is in the background. */
export { setInterval, setTimeout };

type Start = (run: () => void, ms?: number) => unknown;

const due = new Map<number, () => void>();
let areHeld = false;

const ofApp =
  (start: Start) =>
  (run: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) => {
    const come = () => void (areHeld ? due.set(timer, () => run(...values)) : run(...values));
    const timer = Number(start(come, ms));
    return timer;
  };

function clear(timer: number) {
  due.delete(timer);
  clearTimeout(timer);
}

const STEP_MS = 500;

/**
 * Counts steps instead of time. In a first run, compiling a screen can block everything for long. That counts as one
 * step, so that the app's own timeouts don't expire.
 */
const inSteps: Start = (run, ms = 0) => {
  let left = Math.max(1, Math.ceil(ms / STEP_MS));
  const step = Math.ceil(ms / left);
  const timer = setInterval(() => {
    left--;
    if (left > 0) return;
    clearTimeout(timer);
    run();
  }, step);
  return timer;
};

export function installAppTimers() {
  const timers = { setTimeout: ofApp(inSteps), setInterval: ofApp(setInterval) };
  Object.assign(globalThis, { ...timers, clearTimeout: clear, clearInterval: clear });
}

/**
 * Stops the app's timers while Android has it in the background. When it is back, each timer that was due runs once.
 * Responses from the network still arrive, and promises go on.
 */
export function holdTimers(isAway: boolean) {
  areHeld = isAway && Platform.OS === 'android';
  if (areHeld) return;
  for (const [timer, run] of due) {
    due.delete(timer);
    run();
  }
}
