/** Small secrets, by key. A key consists of letters, digits, ".", "-" and "_". */
export type SecureStore = {
  /** Undefined while only a first read can tell. False in a browser, which keeps everything in the clear. */
  isAvailable: () => boolean | undefined;
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  deleteItem: (key: string) => Promise<void>;
};
