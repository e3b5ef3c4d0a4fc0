export type AuthBrowserResult =
  | { type: 'success'; url: string }
  /** "dismiss" when the window was left: on Android it may still be open somewhere, and bring its result later. */
  | { type: 'dismiss' }
  /** Locked: another session is open, so nothing was shown. */
  | { type: 'cancel'; isLocked?: true }
  | { type: 'blocked' };

export type AuthWindow = {
  /** Shows a provider's page and waits until it has sent the browser back, or the user has given up. */
  visit: (url: string) => Promise<AuthBrowserResult>;
  /** Takes a window away that has shown nothing. */
  close: () => void;
  /** Ends a visit whose provider doesn't send the browser back. */
  end: () => void;
};

/** A browser window in which a provider or an organisation signs the user in. */
export type AuthBrowser = {
  /** Where providers send the browser when they are done. */
  redirectTo: string;
  /** Whether that also reaches the app as a link, and may even start it. */
  returnsAsLink: boolean;
  /**
   * Only works within a press: browsers allow no new window later. A phone waits for a link that begins
   * with `returnLink`; a browser always comes back to `redirectTo`.
   * `closingHint` is said as the page comes up, where nobody but the user can close it: Android stops the app's timers
   * as long as it shows, so that whoever watches for the end of the visit learns of it only afterwards.
   */
  open: (
    returnLink?: string,
    options?: { sharesCookies?: boolean; closingHint?: () => string },
  ) => AuthWindow;
};
