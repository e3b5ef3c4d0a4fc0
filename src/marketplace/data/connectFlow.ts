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
/** The service doesn't forget an unfinished sign-in at once. */
const FORGETTING_MS = 400;

const plain = (slug: string) => slug.toLowerCase().replace(/[^a-z0-9]/g, '');

/** Some providers never send the browser back, so the list is watched while it is open. */
async function awaitConnection(slug: string, signal: AbortSignal) {
  await wait(FIRST_CHECK_MS, signal);
  return pollUntil(() => fetchAgentConnections().catch(() => null), {
    isDone: (lists) => lists?.connected.some((app) => plain(app.slug) === plain(slug)) ?? false,
    intervalMs: CHECK_EVERY_MS,
    timeoutMs: POLL_WINDOW_MS - FIRST_CHECK_MS + CHECK_EVERY_MS,
    signal,
  });
}

/** The user is likely signed in at the app already, which a private session wouldn't know. */
const openWindow = () =>
  authBrowser.open(RETURN_LINK, {
    sharesCookies: true,
    closingHint: () => currentCopy(getConnectedAppsCopy).closePage,
  });

type ConnectOptions = {
  /** By which the service's own page leads back into the app. */
  deeplink?: string;
  /** Once it has ended, a link that comes is no longer opened. */
  signal?: AbortSignal;
  /** Of a sign-in that has begun elsewhere nobody here has the link: it is dropped, and begins anew. */
  startsOver?: boolean;
};

async function askForLink(slug: string, { deeplink, startsOver }: ConnectOptions) {
  const ask = () => getAgentConnectLink(slug, connectCallbackUrl(settings.webOrigin, deeplink));
  const link = await ask();
  const { redirectUrl, alreadyPending, connectedAccountId } = link;
  if (!startsOver || redirectUrl || !alreadyPending || !connectedAccountId) return link;
  await disconnectAgentTool(connectedAccountId);
  await wait(FORGETTING_MS);
  return ask();
}

/** Connects apps for one screen. `onFinish` hears of each return from an app's page. */
export function createConnectFlow({ onFinish }: { onFinish?: () => void } = {}) {
  /** Verifying: the user is back, and the service may not know of the connection yet. */
  const state = createStore<{ connectingApp: string | null; verifyingApp: string | null }>({
    connectingApp: null,
    verifyingApp: null,
  });
  const endVerifying = debounce(() => patch(state, { verifyingApp: null }), VERIFYING_MS);
  const setConnecting = (connectingApp: string | null) => patch(state, { connectingApp });

  function finish(slug: string | null) {
    setConnecting(null);
    refreshConnections();
    onFinish?.();
    if (!slug) return;
    patch(state, { verifyingApp: slug });
    endVerifying();
  }

  /** Whether the link could be opened. */
  async function visit(slug: string, link: string, browser: AuthWindow) {
    if (!/^https?:\/\//i.test(link)) return false;
    const poll = new AbortController();
    let isConfirmed = false;

    awaitConnection(slug, poll.signal).then(
      (lists) => {
        if (!lists) return;
        isConfirmed = true;
        queryClient.setQueryData(AGENT_CONNECTIONS_KEY, lists);
        setConnecting(null);
        browser.end();
      },
      () => {},
    );

    try {
      const ending = await browser.visit(link).finally(() => poll.abort());
      if (ending.type === 'blocked' || (ending.type === 'cancel' && ending.isLocked)) return false;
      if (!isConfirmed) finish(slug);
      return true;
    } catch (error) {
      console.warn('[useAgentConnections] Auth session failed, using external browser:', error);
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
    const link = await askForLink(slug, options);
    if (options.signal?.aborted) return { kind: 'no-redirect-url' };
    const { redirectUrl: url, alreadyConnected, alreadyPending, connectedAccountId } = link;
    if (url && !alreadyConnected) {
      if (await visit(slug, url, browser)) return { kind: 'browser-opened' };
      // Without the link itself, which signs the user in.
      console.warn('Cannot open OAuth URL:', parseUrl(url)?.host);
      return { kind: 'cannot-open-url', url };
    }
    if (!alreadyConnected && !alreadyPending) return { kind: 'no-redirect-url' };
    finish(null);
    return { kind: alreadyConnected ? 'already-connected' : 'already-pending', connectedAccountId };
  }

  return {
    state,

    /** Call it within the press. Never fails. */
    async connectAppDetailed(slug: string, options: ConnectOptions = {}): Promise<ConnectionResult> {
      setConnecting(slug);
      const browser = openWindow();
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
     * For a link that the caller holds, or is getting. Call it within the press. False when it can't be opened; fails
     * when there is none.
     */
    async openConnectionUrl(slug: string, link: string | Promise<string>) {
      setConnecting(slug);
      const browser = openWindow();
      let isOpened = false;
      try {
        isOpened = await visit(slug, await link, browser);
      } finally {
        if (!isOpened) {
          browser.close();
          setConnecting(null);
        }
      }
      return isOpened;
    },

    /** Notices the user's return from a browser that doesn't tell of it. Returns how to stop. */
    watchReturns() {
      const finishAwaited = () => finish(state.snapshot().connectingApp);
      const onLink = (url: string | null) => {
        if (url?.toLowerCase().includes('composio')) finishAwaited();
      };
      getLaunchLink().then(onLink, () => {});
      return stopAll([
        retainConnectionRefresh(),
        onIncomingLink(onLink),
        onForegroundChange((isActive) => {
          if (isActive && state.snapshot().connectingApp) finishAwaited();
        }),
        endVerifying.flush,
      ]);
    },
  };
}
