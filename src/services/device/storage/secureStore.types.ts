/** Stores small secrets by key. A key may contain letters, digits, ".", "-" and "_". */
export type SecureStore = {
  /** False in browsers, which don't encrypt anything. Undefined on phones, where only a trial read can tell. */
  isAvailable: () => boolean | undefined;
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  deleteItem: (key: string) => Promise<void>;
};
