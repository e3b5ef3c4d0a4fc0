export const EXIT_MS = 180;
export const EXIT_OFFSET = -30;

/** Returns how much longer the splash screen stays, so that it is shown for at least `minimum`. */
export const remainingSplashDelay = (start: number, now: number, minimum = 250) =>
  Math.max(0, minimum - Math.max(0, now - start));
