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

export function installAppTimers() {
  const timers = { setTimeout: ofApp(setTimeout), setInterval: ofApp(setInterval) };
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
