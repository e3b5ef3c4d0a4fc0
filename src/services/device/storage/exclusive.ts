const lockedNames = new Set<string>();

/**
 * Locks a stored record, such as a recording, against other parts of the app. Resolves to a function that releases the
 * lock, or to null if the record is already locked.
 */
export async function tryLock(name: string): Promise<(() => Promise<void>) | null> {
  if (lockedNames.has(name)) return null;
  lockedNames.add(name);
  return async () => {
    lockedNames.delete(name);
  };
}

/**
 * Browsers run functions with the same name one after the other, in all of the app's tabs. Phones have no tabs, and run
 * them at once.
 */
export const withTabLock = <Result>(_name: string, run: () => Promise<Result>): Promise<Result> => run();
