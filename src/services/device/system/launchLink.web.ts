const HELD_PATH_KEY = 'marrowtide_held_path';

declare global {
  /** The path and query that the browser was sent to; public/index.html notes it before anything moves on. */
  var launchAddress: string;
}

/** The page's address at its loading, written as the app's own link. */
export const getLaunchLink = async (): Promise<string | null> => `marrowtide:/${launchAddress}`;

export const hasLaunchLink = () => true;
export const forgetLaunchLink = () => {};

/**
 * Where this tab was going when it had to wait: loaded anew at the sign-in or the consent, its address doesn't tell any
 * more. These fail where the browser allows no storage.
 */
export const recallHeldPath = async (): Promise<string | null> => sessionStorage.getItem(HELD_PATH_KEY);
export const rememberHeldPath = async (path: string | null) =>
  path === null ? sessionStorage.removeItem(HELD_PATH_KEY) : sessionStorage.setItem(HELD_PATH_KEY, path);
