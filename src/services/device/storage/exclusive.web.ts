/**
 * Returns undefined if the browser has no locks. That is so on insecure pages, which can't record anyway, and in
 * browsers that keep no site data, where tabs share nothing.
 */
function findLocks(): LockManager | undefined {
  try {
    return sessionStorage && navigator.locks;
  } catch {
    return undefined;
  }
}

/** The app's other tabs share its storage. A tab that is closed or reloaded releases its locks by itself. */
export function takeExclusively(name: string): Promise<(() => Promise<void>) | null> {
  return new Promise((resolve, reject) => {
    const locks = findLocks();
    if (!locks) return resolve(async () => {});
    const hold = (lock: Lock | null) =>
      lock
        ? new Promise<void>((release) =>
            resolve(async () => {
              release();
              await held;
            }),
          )
        : resolve(null);
    const held = locks.request(name, { ifAvailable: true }, hold);
    held.catch(reject);
  });
}

export const withTabLock = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  findLocks()?.request(name, run) ?? run();
