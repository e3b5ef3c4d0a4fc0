/**
 * Opens a web page over the app. Resolves to false if the device has no browser for that, or if `permission` resolves
 * to false.
 *
 * Call this directly on a press, because browsers open a new tab only then; later, the user is offered a button. If
 * something must be checked first, pass it as `permission`, which must never reject.
 */
export type OpenWebPage = (url: string, permission?: Promise<boolean>) => Promise<boolean>;

/**
 * Like `OpenWebPage`, for pages of a service that may have an app, or where the user may be signed in: on phones, opens
 * that app or the browser.
 */
export type OpenInItsApp = OpenWebPage;

/** Opens a link in the app that the device has for it, or rejects. Browsers need a press for this as well. */
export type OpenWithSystem = (url: string) => Promise<void>;
