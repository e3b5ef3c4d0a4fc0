const { pathname, search } = window.location;

/** The page's address at its loading, written as the app's own link: the router may have moved on since. */
export const getLaunchLink = async (): Promise<string | null> => `marrowtide:/${pathname}${search}`;
