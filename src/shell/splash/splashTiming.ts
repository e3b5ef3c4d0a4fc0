export const EXIT_MS = 180;
export const EXIT_OFFSET = -30;

/** How much longer the splash stays once the app is ready. All times in milliseconds. */
export const remainingSplashDelay = (start: number, now: number, minimum = 250) =>
  Math.max(0, minimum - Math.max(0, now - start));
