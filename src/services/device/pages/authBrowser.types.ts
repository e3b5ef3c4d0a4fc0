export type AuthBrowserResult =
  | { type: 'success'; url: string }
  /** The user has left the window. On Android it may still be open and deliver its result later. */
  | { type: 'dismiss' }
  /** With `hasOtherWindow`, nothing was shown, because another sign-in window is still open. */
  | { type: 'cancel'; hasOtherWindow?: true }
  | { type: 'blocked' };

export type AuthWindow = {
  /** Opens a provider's page. Resolves when the provider has redirected back or the user has given up. */
  visit: (url: string) => Promise<AuthBrowserResult>;
  /** Closes the empty window that browsers open at first, if there is no page to visit. */
  close: () => void;
  /** Ends `visit` early, for example if the service is done but the provider doesn't redirect back. */
  endVisit: () => void;
};

/** A browser window in which the user signs in with a provider or an organisation. */
export type AuthBrowser = {
  redirectTo: string;
  /** Whether the redirect also reaches the app as a link, and may even start it. */
  redirectIsAppLink: boolean;
  /**
   * Call this directly on a press. Browsers open an empty window now, which `visit` uses until the provider redirects
   * it to `redirectTo`. Phones open the window in `visit`, until it redirects to a link that begins with `returnLink`.
   *
   * With `sharesCookies`, the user may already be signed in to the page, as in their browser. `closingHint` is shown
   * with the page on Android, where only the user can close it. The app's timers are suspended until then.
   */
  open: (
    returnLink?: string,
    options?: { sharesCookies?: boolean; closingHint?: () => string },
  ) => AuthWindow;
};
