import type { SupportedStorage } from '@supabase/supabase-js';

/** What the browser refused to store: that session lasts as long as the page. */
const refused = new Map<string, string>();

function whereAllowed<Result>(step: () => Result): Result | undefined {
  try {
    return step();
  } catch {
    return undefined;
  }
}

/** Answers at once, unlike a phone's: the first screen waits for it. */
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
