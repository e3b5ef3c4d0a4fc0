import { createStore } from '@/services/createStore';

/** The number of system windows that cover the app, such as pickers, share sheets and permission dialogs. */
export const systemWindows = createStore(0);

/** A window may take this long to disappear after it has closed. Until then, iOS can't open another. */
export const CLOSING_MS = 600;
/** A slow phone takes this long to open a window. Until then, a touch doesn't prove that it is closed. */
const OPENING_MS = 2000;

type SystemWindow = { openedAt: number; onUncovered?: () => void };
const open = new Set<SystemWindow>();

function remove(window: SystemWindow) {
  open.delete(window);
  systemWindows.set(open.size);
}

/**
 * On iOS, the app's own modals wait until the system's window has disappeared. On Android, only those that open without
 * a press do.
 */
export function delayModalsDuring<Result>(
  whenClosed: Promise<Result>,
  onUncovered?: () => void,
): Promise<Result> {
  const window = { openedAt: Date.now(), onUncovered };
  open.add(window);
  systemWindows.set(open.size);
  return whenClosed.finally(() => setTimeout(remove, CLOSING_MS, window));
}

type Permission = { granted: boolean };

/** If the permission isn't granted, the system may ask the user. */
export const ensurePermission = async (read: () => Promise<Permission>, ask: () => Promise<Permission>) =>
  (await read()).granted || (await delayModalsDuring(ask())).granted;

/** For share sheets, which may never report that they are closed. This then resolves at the next touch. */
export const inShareSheet = (whenClosed: Promise<unknown>) =>
  new Promise<void>((resolve, reject) => {
    delayModalsDuring(whenClosed, resolve).then(() => resolve(), reject);
  });

/** A touch that reaches the app proves that no window covers it. */
export function noteTouch() {
  for (const window of [...open]) {
    if (Date.now() - window.openedAt < OPENING_MS) continue;
    remove(window);
    window.onUncovered?.();
  }
}
