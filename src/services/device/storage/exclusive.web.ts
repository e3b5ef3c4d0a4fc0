/**
 * A page that isn't secure has none, and no microphone either. Whoever keeps no site data is refused them, and shares
 * nothing with other tabs.
 */
function findLocks(): LockManager | undefined {
  try {
    return sessionStorage && navigator.locks;
  } catch {
    return undefined;
  }
}

/** The app's other tabs share its storage. A tab that is closed or reloaded lets go by itself. */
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

export const inTurnOfTabs = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  findLocks()?.request(name, run) ?? run();
