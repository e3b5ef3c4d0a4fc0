/**
 * Shows a web page over the app, in a window that has a way back. False when the device has no
 * browser for that. A browser opens a new tab, so call it within the press.
 */
export type OpenWebPage = (url: string) => Promise<boolean>;

/** Hands a link to whatever program the device has for it. Fails when there is none. */
export type OpenWithSystem = (url: string) => Promise<void>;
