const PENDING_PATH_KEY = 'marrowtide_held_path';

declare global {
  /**
   * The path and query with which the page was opened, stored by public/index.html. "/" once the user has gone back or
   * forward.
   */
  var launchAddress: string;
}

/** Returns the page's first address as a link of the app. */
export const getLaunchLink = async (): Promise<string | null> => `marrowtide:/${launchAddress}`;

export const hasLaunchLink = () => true;
export const forgetLaunchLink = () => {};

/**
 * Remembers where this tab was going while the user signs in or consents, even after a reload. Both reject if the
 * browser allows no storage.
 */
export const readPendingPath = async (): Promise<string | null> => sessionStorage.getItem(PENDING_PATH_KEY);
export const storePendingPath = async (path: string | null) =>
  path === null
    ? sessionStorage.removeItem(PENDING_PATH_KEY)
    : sessionStorage.setItem(PENDING_PATH_KEY, path);
