/*
 * Keeps the values in `localStorage`. As the methods are async, an exception from the browser
 * becomes a rejected promise.
 */
import type { SecureStore } from './secureStore.types';

export const secureStore: SecureStore = {
  isAvailable: () => false,
  getItem: async (key) => window.localStorage.getItem(key),
  setItem: async (key, value) => window.localStorage.setItem(key, value),
  deleteItem: async (key) => window.localStorage.removeItem(key),
};
