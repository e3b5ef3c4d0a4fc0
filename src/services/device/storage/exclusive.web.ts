/**
 * Returns undefined where the browser has no locks: on insecure pages, and if it keeps no site data. Reading
 * `sessionStorage` then throws.
 */
function findLocks(): LockManager | undefined {
  try {
    return sessionStorage && navigator.locks;
  } catch {
    return undefined;
  }
}

/**
 * Locks a stored record, such as a recording, against the app's other tabs. Resolves to a function that releases the
 * lock, or to null if the record is already locked. A closed tab releases its locks.
 */
export function tryLock(name: string): Promise<(() => Promise<void>) | null> {
  return new Promise((resolve, reject) => {
    const locks = findLocks();
    if (!locks) return resolve(async () => {});
    // The browser keeps the lock until this promise resolves.
    const keepLock = (lock: Lock | null) =>
      lock
        ? new Promise<void>((release) =>
            resolve(async () => {
              release();
              await lockReleased;
            }),
          )
        : resolve(null);
    const lockReleased = locks.request(name, { ifAvailable: true }, keepLock);
    lockReleased.catch(reject);
  });
}

/** Waits for the lock, unlike `tryLock`. */
export const withTabLock = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  findLocks()?.request(name, run) ?? run();
