// What browserSignIn.ts and emailSignIn.ts share: the login screen's state, the browser's redirect to the app, and
// opening the next screen.

import { type Href, router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import { getActiveRegion, setActiveRegion } from '@/services/session/supabase';
import { stopAll } from '@/services/watchStores';
import { createAuthCallbackProcessor, getAuthCallbackParams } from '../data/callbackLink';
import { createSession } from '../data/createSession';
import { clearOpenSignIn, onMissedRedirect } from '../data/openSignIn';
import { readLaunchLinkOnce } from '../data/readLaunchLinkOnce';
import { resetRegionIfSignedOut } from '../data/resetRegionIfSignedOut';
import { wording } from '../login.copy';
import { initialLoginState, type LoginState, type SignInMethod } from './loginState';
import { findSetupRoute } from './setup';

export type GetCaptchaToken = () => Promise<string | null>;

export type Login = ReturnType<typeof createLogin>;

function openRoute(route: Href) {
  try {
    router.replace(route);
  } catch (error) {
    console.warn('Error checking onboarding/consent status:', error);
    if (route !== '/(tabs)') openRoute('/(tabs)');
  }
}

class ScreenClosed extends Error {}

export function createLogin() {
  const { redirectTo, redirectIsAppLink } = authBrowser;
  // On phones, a provider's redirect may have started the app, so the screen waits for the launch link.
  const state = createStore<LoginState>({ ...initialLoginState, initialLinkChecked: !redirectIsAppLink });
  const update = (changes: Partial<LoginState>) => state.set((current) => ({ ...current, ...changes }));
  const handleRedirectOnce = createAuthCallbackProcessor<boolean>();
  let latestRedirect = Promise.resolve(false);
  let readCaptcha: GetCaptchaToken | undefined;
  let isShown = false;
  let hasOpenedFirstScreen = false;

  /** Call this when the screen opens, and the returned function when it closes. */
  function show() {
    isShown = true;
    const stopLinks = watchLinks();
    return () => {
      isShown = false;
      stopLinks();
    };
  }

  /** A provider's redirect may start the app, arrive while it runs, or be stored during a reload. */
  function watchLinks() {
    const open = async (link: string | null) => {
      if (link && getAuthCallbackParams(link, redirectTo)) await handleAuthCallbackUrl(link);
    };
    void readLaunchLinkOnce()
      .then(open)
      .finally(() => update({ initialLinkChecked: true }));
    return stopAll([onIncomingLink(open), onMissedRedirect(open)]);
  }

  /** Ends the open sign-in with a provider's redirect. Resolves to false if it ignores the redirect. */
  function handleAuthCallbackUrl(url: string): Promise<boolean> {
    const params = getAuthCallbackParams(url, redirectTo);
    latestRedirect = handleRedirectOnce(url, async () => {
      // The app's own sign-ins return a code. A redirect with tokens is forged, and must not end the open sign-in.
      if (params?.access_token) return false;
      const region = await clearOpenSignIn();
      if (!region || !isShown) return false;

      update({ isRouting: true, loginStep: 2 });
      try {
        await setActiveRegion(region);
        const outcome = await createSession(params);
        if ('session' in outcome) await finishSignIn(outcome.session.access_token);
        else update(outcome);
      } catch (error) {
        console.warn('Error creating session:', error);
        update({ errorLine: wording('error.unexpected'), statusLine: wording('status.couldNotSignIn') });
      }
      await resetRegionIfSignedOut();
      update({ isRouting: false });
      return true;
    });
    return latestRedirect;
  }

  async function finishSignIn(accessToken: string) {
    update({ errorLine: null, statusLine: wording('status.success') });
    await routeAfterSession(accessToken);
  }

  async function routeAfterSession(accessToken: string) {
    if (hasOpenedFirstScreen || !isShown) return;
    hasOpenedFirstScreen = true;
    update({ isRouting: true });
    const region = getActiveRegion();
    const route = await findSetupRoute(accessToken).catch((error): Href => {
      console.warn('Error checking onboarding/consent status:', error);
      return '/(tabs)';
    });
    if (!isShown) return;

    // If another sign-in has changed the region, `route` is for the old account. LoginScreen then calls this again.
    if (region === getActiveRegion()) openRoute(route);
    else hasOpenedFirstScreen = false;
    update({ isRouting: false });
  }

  /** Returns the result of `promise`. If the screen was closed meanwhile, ends the sign-in. */
  async function unlessClosed<Result>(promise: PromiseLike<Result>): Promise<Result> {
    const result = await promise;
    if (!isShown) throw new ScreenClosed();
    return result;
  }

  /** Only one sign-in may run, so check `isDisabled` first. */
  async function attempt(
    method: SignInMethod,
    flow: () => Promise<void>,
    onFailure: (error: unknown) => Partial<LoginState>,
  ) {
    update({ activeMethod: method, errorLine: null, statusLine: null });
    try {
      await flow();
    } catch (error) {
      if (!(error instanceof ScreenClosed)) update(onFailure(error));
    }
    update({ activeMethod: null });
  }

  return {
    state,
    update,
    show,
    unlessClosed,
    attempt,
    handleAuthCallbackUrl,
    waitForRedirect: () => latestRedirect,
    forgetRedirect: handleRedirectOnce.reset,
    finishSignIn,
    routeAfterSession,
    getCaptchaToken: async () => (await readCaptcha?.()) ?? null,
    connectCaptcha(getToken: GetCaptchaToken) {
      readCaptcha = getToken;
      return () => {
        readCaptcha = undefined;
      };
    },
  };
}
