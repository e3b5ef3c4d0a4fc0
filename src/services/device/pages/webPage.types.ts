/**
 * Opens a web page over the app, in a window that the user can close. Resolves to false if the device has no browser
 * for that, or if `isAllowed` resolves to false.
 *
 * Call this directly on a press, because browsers open a new tab only then. If something must be checked first, pass it
 * as `isAllowed`, which must never reject: the tab opens and waits for it. If the press was too long ago, the user is
 * offered a button.
 */
export type OpenWebPage = (url: string, isAllowed?: Promise<boolean>) => Promise<boolean>;

/**
 * Opens a link in the app that the device has for it. Rejects if there is none. Browsers need a press for this as well.
 */
export type OpenWithSystem = (url: string) => Promise<void>;
