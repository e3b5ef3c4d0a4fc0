/** What one tab of the browser remembers through a reload, and a restart of the browser. */
export const tabMemory = {
  get: (key: string): string | null => sessionStorage.getItem(key),
  set: (key: string, value: string) => sessionStorage.setItem(key, value),
};
