/** A browser has none. */
export const nativeSplash = { keepVisible() {}, hide() {} };
