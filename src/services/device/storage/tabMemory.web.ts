/** What one tab of the browser remembers through a reload, and a restart of the browser. */
export const tabMemory = {
  get: (key: string): string | null => sessionStorage.getItem(key),
  set: (key: string, value: string) => sessionStorage.setItem(key, value),
  countTabs(key: string) {
    const count = Number(localStorage.getItem(`tabs of ${key}`) ?? 0);
    localStorage.setItem(`tabs of ${key}`, String(count + 1));
    return count;
  },
  /** Somebody has pressed something in it since it was loaded. */
  isInUse: () => navigator.userActivation?.hasBeenActive ?? true,
};
