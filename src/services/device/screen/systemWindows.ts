import { createStore } from '@/services/createStore';

/** How many of the system's own windows cover the app: pickers, share sheets, the in-app browser. */
export const systemWindows = createStore(0);

/** For so long a window may still be leaving after its end was told. iOS refuses another meanwhile. */
export const LEAVING_MS = 600;

/** Holds back the app's windows until the system's has gone. */
export function inSystemWindow<Result>(closed: Promise<Result>): Promise<Result> {
  systemWindows.set((count) => count + 1);
  return closed.finally(() => setTimeout(() => systemWindows.set((count) => count - 1), LEAVING_MS));
}
