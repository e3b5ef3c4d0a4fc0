/** What one tab of the browser remembers through a reload, and a restart of the browser. Phones have no tabs. */
export const tabMemory = {
  get: (_key: string): string | null => null,
  set(_key: string, _value: string) {},
  /** How many there were before this one. */
  countTabs: (_key: string) => 0,
  isInUse: () => true,
};
