import { Platform } from 'react-native';

const { setTimeout, setInterval, clearTimeout } = globalThis;

/** For the phone itself, and for walks: these go on while the app is away. */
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
 * Counted, not timed: the first run stands still for long while a screen is translated. That is one step, so that no
 * deadline passes by it.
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
 * Android stops every timer of an app that leaves the screen, also one of no milliseconds, and each frame. Afterwards
 * each that was due comes once. What the phone and the network answer still comes meanwhile, and promises go on.
 */
export function holdTimers(isAway: boolean) {
  areHeld = isAway && Platform.OS === 'android';
  if (areHeld) return;
  for (const [timer, run] of due) {
    due.delete(timer);
    run();
  }
}
