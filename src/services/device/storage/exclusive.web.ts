/** The app's other tabs share its storage. A tab that is closed or reloaded lets go by itself. */
export function takeExclusively(name: string): Promise<(() => Promise<void>) | null> {
  return new Promise((resolve, reject) => {
    // A page that isn't secure has no locks, and no microphone either.
    if (!navigator.locks) return resolve(async () => {});
    const hold = (lock: Lock | null) =>
      lock
        ? new Promise<void>((release) =>
            resolve(async () => {
              release();
              await held;
            }),
          )
        : resolve(null);
    const held = navigator.locks.request(name, { ifAvailable: true }, hold);
    held.catch(reject);
  });
}

export const inTurnOfTabs = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  navigator.locks ? navigator.locks.request(name, run) : run();
