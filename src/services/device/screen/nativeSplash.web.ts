/** Browsers have no splash screen. */
export const nativeSplash = { keepVisible() {}, hide() {} };
