const held = new Set<string>();

/**
 * Locks something stored until the returned function is called. Resolves to null if it is already locked. It is free
 * again once the promise of the returned function has resolved.
 */
export async function takeExclusively(name: string): Promise<(() => Promise<void>) | null> {
  if (held.has(name)) return null;
  held.add(name);
  return async () => {
    held.delete(name);
  };
}

/** Runs the function after everything that the app's other tabs run under the same name. Phones have no tabs. */
export const withTabLock = <Result>(_name: string, run: () => Promise<Result>): Promise<Result> => run();
