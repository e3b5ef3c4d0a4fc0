export type AuthBrowserResult =
  | { type: 'success'; url: string }
  /**
   * On iOS, `endVisit` has closed the window. On Android and in browsers, the user has left it, but it may still be open
   * and deliver its result later.
   */
  | { type: 'dismiss' }
  /** With `hasOtherWindow`, nothing was shown, because another sign-in window is still open. */
  | { type: 'cancel'; hasOtherWindow?: true }
  | { type: 'blocked' };

export type AuthWindow = {
  /** Resolves when the provider has redirected back or the user has given up. */
  visit: (url: string) => Promise<AuthBrowserResult>;
  /** Closes a browser's empty window if there is no page to visit. */
  close: () => void;
  /** Ends `visit` if the service is done but the provider doesn't redirect back. */
  endVisit: () => void;
};

/** The user signs in with a provider or an organisation in a browser window. */
export type AuthBrowser = {
  redirectTo: string;
  /** Whether the redirect also reaches the app as a link, and may even start it. */
  redirectIsAppLink: boolean;
  /**
   * Call this directly on a press. Browsers open an empty window now, which `visit` uses until the provider redirects
   * it to `redirectTo`. Phones open the window in `visit`, until it redirects to a link that begins with `returnLink`.
   *
   * With `sharesCookies`, the user may already be signed in, as in their browser. Android shows `closingHint`, as only
   * the user can close the page there. The app's timers are suspended until then.
   */
  open: (
    returnLink?: string,
    options?: { sharesCookies?: boolean; closingHint?: () => string },
  ) => AuthWindow;
};
