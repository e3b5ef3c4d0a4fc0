/**
 * Shows a web page over the app, in a window that has a way back. False when the device has no browser for that, or it
 * isn't allowed.
 *
 * Call it within the press: a browser opens a new tab at no other time. What must be asked first comes as `isAllowed`,
 * which never fails, and the tab waits for it. When the press is over, the user is offered a button for it.
 */
export type OpenWebPage = (url: string, isAllowed?: Promise<boolean>) => Promise<boolean>;

/** Hands a link to whatever program the device has for it. Fails when there is none. A browser's needs the press as well. */
export type OpenWithSystem = (url: string) => Promise<void>;
