export type AuthBrowserResult =
  | { type: 'success'; url: string }
  /** The user has left the window. On Android it may still be open and deliver its result later. */
  | { type: 'dismiss' }
  /** `isLocked` means that another window is open, so nothing was shown. */
  | { type: 'cancel'; isLocked?: true }
  /** The browser has blocked the window. */
  | { type: 'blocked' };

export type AuthWindow = {
  /** Opens a provider's page. Resolves when the provider has redirected back or the user has given up. */
  visit: (url: string) => Promise<AuthBrowserResult>;
  /** Closes a window that hasn't shown a page. */
  close: () => void;
  /** Ends a visit if the provider doesn't redirect back. */
  end: () => void;
};

/** A browser window in which the user signs in with a provider or an organisation. */
export type AuthBrowser = {
  /** The address to which providers redirect when they are done. */
  redirectTo: string;
  /** Whether that address also reaches the app as a link, and may even start it. */
  returnsAsLink: boolean;
  /**
   * Call this directly on a press, because browsers open no window later. Phones wait for a link that begins with
   * `returnLink`; browsers always return to `redirectTo`.
   *
   * `closingHint` is shown with the page on Android, where only the user can close it. The app's timers are suspended
   * until then.
   */
  open: (
    returnLink?: string,
    options?: { sharesCookies?: boolean; closingHint?: () => string },
  ) => AuthWindow;
};
