import type { SupportedStorage } from '@supabase/supabase-js';

/** Sessions that the browser refuses to store, for example in a private window. They last as long as the page. */
const refused = new Map<string, string>();

function whereAllowed<Result>(step: () => Result): Result | undefined {
  try {
    return step();
  } catch {
    return undefined;
  }
}

/** Returns its values synchronously, unlike the storage on phones, because the first screen waits for them. */
export const secureSessionStorage: SupportedStorage = {
  getItem: (key) => refused.get(key) ?? whereAllowed(() => window.localStorage.getItem(key)) ?? null,

  setItem(key, value) {
    refused.set(key, value);
    whereAllowed(() => {
      window.localStorage.setItem(key, value);
      refused.delete(key);
    });
  },

  removeItem(key) {
    refused.delete(key);
    whereAllowed(() => window.localStorage.removeItem(key));
  },
};
