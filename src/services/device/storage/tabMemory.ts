/** Stores values for a single browser tab, even after a restart of the browser. Phones have no tabs. */
export const tabMemory = {
  get: (_key: string): string | null => null,
  set(_key: string, _value: string) {},
  /** Counts this tab, and returns how many tabs were counted before. */
  countTabs: (_key: string) => 0,
  /** Whether the user has pressed anything in this tab since it was loaded. */
  isInUse: () => true,
};
