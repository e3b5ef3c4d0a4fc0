const held = new Set<string>();

/**
 * Takes sole charge of something stored, until the returned function is called. Null while somebody else has it. Others
 * can take it once the function's promise is kept.
 */
export async function takeExclusively(name: string): Promise<(() => Promise<void>) | null> {
  if (held.has(name)) return null;
  held.add(name);
  return async () => {
    held.delete(name);
  };
}

/** Runs it after all that the app's other tabs do under the same name. A phone has only the one. */
export const inTurnOfTabs = <Result>(_name: string, run: () => Promise<Result>): Promise<Result> => run();
