// Connects apps such as Gmail: the user signs in to the app in a browser, and then returns. The app notices this when
// the browser closes, a link leads back, or the app returns to the foreground. It also polls.

import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import { authBrowser } from '@/services/device/pages/authBrowser';
import type { AuthWindow } from '@/services/device/pages/authBrowser.types';
import { openWithSystem } from '@/services/device/pages/webPage';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import { getLaunchLink } from '@/services/device/system/launchLink';
import { queryClient } from '@/services/queryClient';
import { settings } from '@/services/settings';
import { debounce, pollUntil, wait } from '@/services/timing';
import { parseUrl } from '@/services/urls';
import { patch, stopAll } from '@/services/watchStores';
import { getConnectedAppsCopy } from '../connectedApps.copy';
import { disconnectAgentTool, fetchAgentConnections, getAgentConnectLink } from './agentConnections';
import { connectCallbackUrl, RETURN_LINK } from './connectCallbackUrl';
import { refreshConnections, retainConnectionRefresh } from './connectionRefresh';
import { AGENT_CONNECTIONS_KEY } from './connectionsQuery';

export type ConnectionResult =
  | { kind: 'browser-opened' | 'no-redirect-url' }
  | { kind: 'already-connected' | 'already-pending'; connectedAccountId: string | null }
  | { kind: 'cannot-open-url'; url: string }
  | { kind: 'error'; message: string };

const FIRST_CHECK_MS = 6000;
const CHECK_EVERY_MS = 4000;
const POLL_WINDOW_MS = 180_000;
const VERIFYING_MS = 18_000;
/** The service needs this long to forget an unfinished sign-in. */
const FORGET_SIGN_IN_MS = 400;

/** Returns "googledrive" for "google_drive" and "GOOGLEDRIVE". */
const normalizeSlug = (slug: string) => slug.toLowerCase().replace(/[^a-z0-9]/g, '');

/** Some apps never send the user back, so this polls while the browser is open. */
async function awaitConnection(slug: string, signal: AbortSignal) {
  await wait(FIRST_CHECK_MS, signal);
  return pollUntil(() => fetchAgentConnections().catch(() => null), {
    isDone: (lists) =>
      lists?.connected.some((app) => normalizeSlug(app.slug) === normalizeSlug(slug)) ?? false,
    intervalMs: CHECK_EVERY_MS,
    timeoutMs: POLL_WINDOW_MS - FIRST_CHECK_MS + CHECK_EVERY_MS,
    signal,
  });
}

/** Shares the browser's cookies, as the user is probably signed in to the app there. */
const openBrowser = () =>
  authBrowser.open(RETURN_LINK, {
    sharesCookies: true,
    closingHint: () => currentCopy(getConnectedAppsCopy).closePage,
  });

type ConnectOptions = {
  /** Leads from the service's own page back to the app. */
  deeplink?: string;
  /** If this is aborted before the link arrives, the link isn't opened. */
  signal?: AbortSignal;
  /**
   * If the user has an unfinished sign-in to this app, the service may return no link. `startsOver` then begins a new
   * one.
   */
  startsOver?: boolean;
  /** Called when the sign-in page opens. */
  onOpen?: () => void;
  /** The link is requested after this has ended, such as the removal of the app's old connection. */
  after?: Promise<unknown>;
};

async function requestLink(slug: string, { deeplink, startsOver, after }: ConnectOptions) {
  await after;
  const request = () => getAgentConnectLink(slug, connectCallbackUrl(settings.webOrigin, deeplink));
  const link = await request();
  const { redirectUrl, alreadyPending, connectedAccountId } = link;
  const unfinishedSignInId = !redirectUrl && alreadyPending && connectedAccountId;
  if (!startsOver || !unfinishedSignInId) return link;
  await disconnectAgentTool(unfinishedSignInId);
  await wait(FORGET_SIGN_IN_MS);
  return request();
}

/**
 * `connectingApp` is set while the user signs in on the app's page, and `verifyingApp` for some seconds after that, as
 * the service may learn of the connection late.
 */
export function createConnectFlow({ onFinish }: { onFinish?: () => void } = {}) {
  const state = createStore<{ connectingApp: string | null; verifyingApp: string | null }>({
    connectingApp: null,
    verifyingApp: null,
  });
  const endVerifying = debounce(() => patch(state, { verifyingApp: null }), VERIFYING_MS);
  const setConnecting = (connectingApp: string | null) => patch(state, { connectingApp });

  function handleReturn(slug: string | null) {
    setConnecting(null);
    refreshConnections();
    onFinish?.();
    if (!slug) return;
    patch(state, { verifyingApp: slug });
    endVerifying();
  }

  async function openLink(slug: string, link: string, browser: AuthWindow) {
    if (!/^https?:\/\//i.test(link)) return false;
    const poll = new AbortController();
    let isConfirmed = false;
    let isVisiting = true;

    awaitConnection(slug, poll.signal).then(
      (lists) => {
        if (!lists) return;
        isConfirmed = true;
        queryClient.setQueryData(AGENT_CONNECTIONS_KEY, lists);
        if (state.snapshot().connectingApp === slug) setConnecting(null);
        onFinish?.();
        // Later, this would interrupt the user, who may already be connecting another app.
        if (isVisiting) browser.endVisit();
      },
      () => {},
    );

    try {
      const outcome = await browser.visit(link);
      isVisiting = false;
      // The user may still sign in in a window that they have left.
      if (outcome.type !== 'dismiss') poll.abort();
      if (outcome.type === 'blocked' || (outcome.type === 'cancel' && outcome.hasOtherWindow)) return false;
      if (!isConfirmed) handleReturn(slug);
      return true;
    } catch (error) {
      poll.abort();
      console.warn('[useAgentConnections] Auth session failed, using external browser:', error);
      // `watchReturns` notices the user's return.
      return openWithSystem(link).then(
        () => true,
        () => false,
      );
    }
  }

  async function connect(
    slug: string,
    browser: AuthWindow,
    options: ConnectOptions,
  ): Promise<ConnectionResult> {
    const link = await requestLink(slug, options);
    if (options.signal?.aborted) return { kind: 'no-redirect-url' };
    const { redirectUrl: url, alreadyConnected, alreadyPending, connectedAccountId } = link;
    if (url && !alreadyConnected) {
      options.onOpen?.();
      if (await openLink(slug, url, browser)) return { kind: 'browser-opened' };
      // Logs only the host, as the link would sign anybody in.
      console.warn('Cannot open OAuth URL:', parseUrl(url)?.host);
      return { kind: 'cannot-open-url', url };
    }
    if (!alreadyConnected && !alreadyPending) return { kind: 'no-redirect-url' };
    handleReturn(null);
    return { kind: alreadyConnected ? 'already-connected' : 'already-pending', connectedAccountId };
  }

  return {
    state,

    /** Call this directly in the press handler, because browsers open no window later. Never rejects. */
    async connectAppDetailed(slug: string, options: ConnectOptions = {}): Promise<ConnectionResult> {
      setConnecting(slug);
      const browser = openBrowser();
      const result = await connect(slug, browser, options).catch((error): ConnectionResult => {
        console.warn('Error connecting app:', error);
        return { kind: 'error', message: error instanceof Error ? error.message : String(error) };
      });
      if (result.kind !== 'browser-opened') {
        browser.close();
        setConnecting(null);
      }
      return result;
    },

    /**
     * Call this directly in the press handler, even if the link is still loading. Returns false if it can't be opened,
     * and rejects if it can't be loaded.
     */
    async openConnectionUrl(slug: string, link: string | Promise<string>) {
      setConnecting(slug);
      const browser = openBrowser();
      let isOpened = false;
      try {
        isOpened = await openLink(slug, await link, browser);
      } finally {
        if (!isOpened) {
          browser.close();
          setConnecting(null);
        }
      }
      return isOpened;
    },

    /** Notices when the user returns from a browser that doesn't report it. */
    watchReturns() {
      const handleExpectedReturn = () => handleReturn(state.snapshot().connectingApp);
      const onLink = (url: string | null) => {
        // The return link names Composio, which connects the apps.
        if (url?.toLowerCase().includes('composio')) handleExpectedReturn();
      };
      getLaunchLink().then(onLink, () => {});
      return stopAll([
        retainConnectionRefresh(),
        onIncomingLink(onLink),
        onForegroundChange((isActive) => {
          if (isActive && state.snapshot().connectingApp) handleExpectedReturn();
        }),
        endVerifying.flush,
      ]);
    },
  };
}
