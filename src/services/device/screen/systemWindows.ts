import { createStore } from '@/services/createStore';

/** How many of the system's own windows cover the app: pickers, share sheets, the in-app browser. */
export const systemWindows = createStore(0);

/** For so long a window may still be leaving after its end was told. iOS refuses another meanwhile. */
export const LEAVING_MS = 600;
/** A slow phone takes so long to open one, and the app is still touched. */
const COMING_MS = 2000;

type SystemWindow = { openedAt: number; onUncovered?: () => void };
const open = new Set<SystemWindow>();

function remove(window: SystemWindow) {
  open.delete(window);
  systemWindows.set(open.size);
}

/** Holds back the app's windows until the system's has gone. */
export function inSystemWindow<Result>(closed: Promise<Result>, onUncovered?: () => void): Promise<Result> {
  const window = { openedAt: Date.now(), onUncovered };
  open.add(window);
  systemWindows.set(open.size);
  return closed.finally(() => setTimeout(remove, LEAVING_MS, window));
}

type Permission = { granted: boolean };

/** Whether the user allows it. The question is such a window too, and doesn't come once they have. */
export const isAllowed = async (read: () => Promise<Permission>, ask: () => Promise<Permission>) =>
  (await read()).granted || (await inSystemWindow(ask())).granted;

/** For a window that may never tell of its end: whoever shares to the printer, say, and cancels there. */
export const inSilentWindow = (closed: Promise<unknown>) =>
  new Promise<void>((resolve, reject) => {
    inSystemWindow(closed, resolve).then(() => resolve(), reject);
  });

/** A touch that reaches the app proves that no window covers it. */
export function noteTouch() {
  for (const window of [...open]) {
    if (Date.now() - window.openedAt < COMING_MS) continue;
    remove(window);
    window.onUncovered?.();
  }
}
