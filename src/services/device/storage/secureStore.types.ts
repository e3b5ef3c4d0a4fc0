/** Stores small secrets by key. A key may contain letters, digits, ".", "-" and "_". */
export type SecureStore = {
  /**
   * False in browsers, which store everything without encryption. Undefined on phones, where only a trial read can
   * tell.
   */
  isAvailable: () => boolean | undefined;
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  deleteItem: (key: string) => Promise<void>;
};
