declare global {
  /** The path and query that the browser was sent to; public/index.html notes it before anything moves on. */
  var launchAddress: string;
}

/** The page's address at its loading, written as the app's own link. */
export const getLaunchLink = async (): Promise<string | null> => `marrowtide:/${launchAddress}`;
