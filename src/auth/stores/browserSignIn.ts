// Signs in on a page of Google, Microsoft or the user's organisation, which redirects back to the app.

import { authBrowser } from '@/services/device/pages/authBrowser';
import type { AuthBrowserResult } from '@/services/device/pages/authBrowser.types';
import { DEFAULT_REGION_ID, type RegionId } from '@/services/session/regions';
import { setActiveRegion, supabase } from '@/services/session/supabase';
import { getSsoEmailDomain } from '../data/emailAddress';
import { clearOpenSignIn, markSignInOpen } from '../data/openSignIn';
import { resetRegionIfSignedOut } from '../data/resetRegionIfSignedOut';
import { resolveRegionForDomain } from '../data/resolveRegionForDomain';
import { type Wording, wording } from '../login.copy';
import type { Login } from './login';
import { isDisabled, type SignInMethod } from './loginState';

/**
 * The keys are Supabase's provider ids and also the method names that `login.attempt` stores in
 * `activeMethod`. `label` goes into the status line and the log, and `options` is spread into the
 * request, so only `azure` adds scopes.
 */
const providers = {
  google: { label: 'Google', options: {} },
  azure: { label: 'Microsoft', options: { scopes: 'openid email profile' } },
};

export async function startOAuthSignIn(login: Login, provider: keyof typeof providers) {
  const { label, options } = providers[provider];
  await signInThroughBrowser(login, {
    method: provider,
    logName: label,
    statusLine: wording('status.openProvider', { provider: label }),
    // No lookup is needed here. The function exists because the shared flow awaits a region from
    // each kind of sign-in.
    findRegion: async () => DEFAULT_REGION_ID,
    async requestUrl(redirect) {
      // With `skipBrowserRedirect` from `redirect`, Supabase returns the address instead of
      // opening it, so the window that is already open can load it. `select_account` asks the
      // provider to offer a choice of accounts even if one is signed in.
      const { data, error } = await supabase.auth.signInWithOAuth({
        provider,
        options: { ...redirect, ...options, queryParams: { prompt: 'select_account' } },
      });
      if (error) throw error;
      return data.url;
    },
  });
}

/** Single sign-on: the email address identifies the organisation. */
export async function submitSsoSignIn(login: Login) {
  const state = login.state.snapshot();
  if (isDisabled(state)) return;
  const domain = getSsoEmailDomain(state.ssoEmail);
  // Without a domain, the message depends on what was typed: "asha" gets the request for an email
  // address, "asha@" is called invalid. No window has been opened yet.
  if (!domain) {
    const problem = state.ssoEmail.includes('@') ? 'error.invalidEmail' : 'error.ssoEmailRequired';
    login.update({ errorLine: wording(problem) });
    return;
  }

  await signInThroughBrowser(login, {
    method: 'sso',
    logName: 'SSO',
    statusLine: wording('status.ssoLookup', { domain }),
    findRegion: () => resolveRegionForDomain(domain),
    async requestUrl(redirect) {
      // The captcha may take a while, so the wait ends the sign-in if the screen closes. A null
      // token becomes undefined, which leaves the option unset.
      const captchaToken = await login.unlessClosed(login.getCaptchaToken());
      const { data, error } = await supabase.auth.signInWithSSO({
        domain,
        options: { ...redirect, captchaToken: captchaToken ?? undefined },
      });
      if (error) {
        console.warn('[SSO] signInWithSSO failed:', error.status, error.message, domain, redirect.redirectTo);
        throw new SignInError(describeSsoError(error.message, domain));
      }
      if (!data?.url) throw new SignInError(wording('error.ssoNoRedirect'));
      login.update({ statusLine: wording('status.openOrganization') });
      return data.url;
    },
  });
}

/** Supabase has no codes for these errors, so this reads their messages. */
function describeSsoError(message: string, domain: string): Wording {
  // The first match wins. "No SSO provider assigned" matches `no.*provider`, while "Redirect URL
  // not allowed" passes this test and matches the next one.
  if (/not\s*found|no.*provider|domain.*not/i.test(message))
    return wording('error.ssoNoProvider', { domain });
  if (/redirect.*not.*allow|invalid.*redirect/i.test(message)) return wording('error.redirectBlocked');
  return wording('error.signInFallback');
}

/**
 * Carries a text that is ready for the user. `signInThroughBrowser` shows it as it is, whereas
 * other errors are logged and replaced with a general message.
 */
class SignInError extends Error {
  constructor(readonly errorLine: Wording) {
    super('Sign-in refused');
  }
}

/**
 * The parts in which the sign-ins differ. `findRegion` runs before `requestUrl`, so the request is
 * made with the region already active.
 */
type BrowserSignIn = {
  method: SignInMethod;
  logName: string;
  statusLine: Wording;
  findRegion: () => Promise<RegionId>;
  requestUrl: (redirect: { redirectTo: string; skipBrowserRedirect: true }) => Promise<string>;
};

async function signInThroughBrowser(login: Login, options: BrowserSignIn) {
  // Must come before the window opens, or a second press would open another window and reset the
  // redirect of the sign-in that is running.
  if (isDisabled(login.state.snapshot())) return;
  const { unlessClosed, update } = login;
  // Comes first, because browsers open a window only directly after a press.
  const browser = authBrowser.open();
  // Otherwise a redirect would count as handled if the last sign-in had the same one, for example with the same error.
  login.forgetRedirect();

  async function signIn() {
    let mayRedirectLater = false;
    try {
      update({ statusLine: options.statusLine });
      const region = await unlessClosed(options.findRegion());
      await unlessClosed(setActiveRegion(region));
      const redirect = { redirectTo: authBrowser.redirectTo, skipBrowserRedirect: true } as const;
      const url = await unlessClosed(options.requestUrl(redirect));
      // Without this marker, the app ignores the redirect.
      await unlessClosed(markSignInOpen(region));
      const result = await unlessClosed(browser.visit(url));
      // Except on iOS, a dismissed window may still be open and redirect later.
      mayRedirectLater = result.type === 'dismiss';
      await finishBrowserSignIn(login, result);
    } finally {
      // Runs after success, failure and a closed screen alike, because the window was opened
      // before any step that can throw.
      browser.close();
      // After a dismissal the marker stays, so that `handleAuthCallbackUrl` still accepts a late
      // redirect. If an earlier step threw, `mayRedirectLater` is still false and the marker goes.
      if (!mayRedirectLater) await clearOpenSignIn();
      await resetRegionIfSignedOut();
    }
  }

  await login.attempt(options.method, signIn, (error) => {
    if (error instanceof SignInError)
      return { errorLine: error.errorLine, statusLine: wording('status.initial') };
    console.warn(`${options.logName} sign in error:`, error);
    return { errorLine: wording('error.signInFallback'), statusLine: wording('status.authFailed') };
  });
}

/**
 * Sorts the window's results: a blocked window is an error, a success brings the redirect's
 * address, and anything else counts as closed by the user unless a session turns up.
 */
async function finishBrowserSignIn(login: Login, result: AuthBrowserResult) {
  if (result.type === 'blocked') throw new SignInError(wording('error.windowBlocked'));
  if (result.type === 'success') {
    // False means that the redirect was ignored. If creating the session failed, this is still
    // true, because the handler has already shown its own error, which must not be replaced here.
    const wasHandled = await login.handleAuthCallbackUrl(result.url);
    if (!wasHandled) throw new SignInError(wording('error.callbackFallback'));
    return;
  }

  // The redirect may have arrived as a link before the window was closed.
  await login.waitForRedirect();
  const { data } = await login.unlessClosed(supabase.auth.getSession());
  // Does no harm if the link's handler has already opened the next screen, because
  // `routeAfterSession` then returns at once.
  if (data.session) await login.routeAfterSession(data.session.access_token);
  else login.update({ statusLine: wording('status.canceled') });
}
