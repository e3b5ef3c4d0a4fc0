/** Browsers show the splash screen of public/index.html instead. */
export const nativeSplash = { keepVisible() {}, hide() {} };
