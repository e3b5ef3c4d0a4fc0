import type { SupportedStorage } from '@supabase/supabase-js';

/** Sessions that the browser refuses to store. They last as long as the page. */
const notStored = new Map<string, string>();

function ignoreErrors<Result>(step: () => Result): Result | undefined {
  try {
    return step();
  } catch {
    return undefined;
  }
}

/** Returns its values synchronously, unlike the storage on phones, because the first screen waits for them. */
export const secureSessionStorage: SupportedStorage = {
  getItem: (key) => notStored.get(key) ?? ignoreErrors(() => window.localStorage.getItem(key)) ?? null,

  setItem(key, value) {
    notStored.set(key, value);
    ignoreErrors(() => {
      window.localStorage.setItem(key, value);
      notStored.delete(key);
    });
  },

  removeItem(key) {
    notStored.delete(key);
    ignoreErrors(() => window.localStorage.removeItem(key));
  },
};
