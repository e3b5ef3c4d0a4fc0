/** Returns null if the browser keeps no site data or has no space left. */
function attempt<Result>(access: () => Result) {
  try {
    return access();
  } catch {
    return null;
  }
}

/** Stores values for a single browser tab. They survive a reload and a restart of the browser. */
export const tabMemory = {
  get: (key: string) => attempt(() => sessionStorage.getItem(key)),
  set: (key: string, value: string) => attempt(() => sessionStorage.setItem(key, value)),
  countTabs(key: string) {
    const count = Number(attempt(() => localStorage.getItem(`tabs of ${key}`)));
    attempt(() => localStorage.setItem(`tabs of ${key}`, String(count + 1)));
    return count;
  },
  /** Whether the user has pressed anything in this tab since it was loaded. */
  isInUse: () => navigator.userActivation?.hasBeenActive ?? true,
};
