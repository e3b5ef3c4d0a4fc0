/** Stores small secrets by key. A key may contain letters, digits, ".", "-" and "_". */
export type SecureStore = {
  /** Undefined until the first read has shown it. False in browsers, which store everything without encryption. */
  isAvailable: () => boolean | undefined;
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  deleteItem: (key: string) => Promise<void>;
};
