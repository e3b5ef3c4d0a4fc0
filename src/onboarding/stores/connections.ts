import type { AgentConnections } from '@/marketplace/data/agentConnections';
import type { Store } from '@/services/createStore';
import { wait } from '@/services/timing';
import {
  type ConnectionResult,
  getOnboardingAppMatchKey,
  type OnboardingConnection,
} from '../data/connectableApps';

/** When to ask the service whether an app is connected, counted from the user's return. */
const REFRESH_AT_MS = [0, 1000, 3000, 7000, 15_000];
const GIVE_UP_AT_MS = 16_000;

type OpeningResult = { ok: true } | { ok: false; error: string };

export type ConnectionsOptions = {
  connectionList: Store<OnboardingConnection[]>;
  hasSession: () => boolean;
  onConnectionUpdate: (update: OnboardingConnection) => void;
  authorize: (app: string) => Promise<{ redirectUrl?: string }>;
  report: (app: string, status: ConnectionResult) => Promise<unknown>;
  fetchAgentConnections: (signal: AbortSignal) => Promise<Pick<AgentConnections, 'connected'>>;
  /**
   * Shows the app's sign-in page. Resolves to false if it couldn't be shown, and otherwise to true once the user has
   * returned. If the browser doesn't report that, resolves as soon as the page is open. Rejects if `link` rejects.
   */
  openConnectionUrl: (app: string, link: string | Promise<string>) => Promise<boolean>;
};

export type Connections = ReturnType<typeof createConnections>;

/**
 * The apps that the onboarding conversation has suggested, and the user's sign-in to each of them:
 * suggested → popup_opened: the user is on the app's sign-in page.
 * suggested, popup_opened → connected: the service has confirmed the sign-in.
 * popup_opened → suggested: the onboarding no longer waits for the result.
 * The user may also tell the assistant how it went: then the status is "connected", "failed" or "skipped".
 */
export function createConnections(options: ConnectionsOptions) {
  const { connectionList } = options;
  const findConnection = (app: string | null) => connectionList.snapshot().find((entry) => entry.app === app);
  /** The app whose sign-in page was opened last, until the result is known or the wait ends. */
  let awaitedApp: string | null = null;
  let refreshing: AbortController | undefined;

  function registerConnection(entry: OnboardingConnection) {
    connectionList.set((list) =>
      findConnection(entry.app)
        ? list.map((other) => (other.app === entry.app ? entry : other))
        : [...list, entry],
    );
    options.onConnectionUpdate(entry);
  }

  function setStatus(app: string, status: OnboardingConnection['status']) {
    const { redirectUrl, reason } = findConnection(app) ?? {};
    registerConnection({ app, status, redirectUrl, reason });
  }

  /** Shows the "Connect" button on the awaited app's card again. */
  function stopAwaiting() {
    const entry = findConnection(awaitedApp);
    awaitedApp = null;
    if (entry?.status === 'popup_opened') setStatus(entry.app, 'suggested');
  }

  async function prepareLink(app: string) {
    const { redirectUrl } = await options.authorize(app);
    if (!redirectUrl) throw new Error('Could not prepare the connection link.');
    registerConnection({ status: 'popup_opened', ...findConnection(app), app, redirectUrl });
    return redirectUrl;
  }

  /** Call this directly in the press handler: later, browsers don't let the app open a page. Never rejects. */
  async function openConnection(app: string): Promise<OpeningResult> {
    if (!options.hasSession()) return { ok: false, error: 'Start onboarding before connecting an app.' };
    if (awaitedApp === app) return { ok: true };
    try {
      stopAwaiting();
      awaitedApp = app;
      setStatus(app, 'popup_opened');
      const link = findConnection(app)?.redirectUrl ?? prepareLink(app);
      if (!(await options.openConnectionUrl(app, link)))
        throw new Error('Could not open the connection link.');
      startConnectionRefresh();
      return { ok: true };
    } catch (error) {
      if (awaitedApp === app) stopAwaiting();
      return { ok: false, error: error instanceof Error ? error.message : String(error) };
    }
  }

  async function reportConnectionResult(app: string, status: ConnectionResult, signal: AbortSignal) {
    if (!options.hasSession()) throw new Error('Start onboarding before reporting a connection result.');
    await options.report(app, status);
    if (signal.aborted) return;
    setStatus(app, status);
    if (awaitedApp === app) awaitedApp = null;
  }

  async function refreshPendingConnections(signal: AbortSignal) {
    const pending = connectionList
      .snapshot()
      .filter(({ status }) => status === 'suggested' || status === 'popup_opened');
    if (signal.aborted || pending.length === 0) return;
    const { connected } = await options.fetchAgentConnections(signal);
    if (signal.aborted) return;

    const keys = connected.map(({ slug }) => getOnboardingAppMatchKey(slug));
    const confirmed = pending.filter(({ app }) => keys.includes(getOnboardingAppMatchKey(app)));
    const warn = logUnlessAborted('Could not persist OAuth completion:', signal);
    await Promise.all(
      confirmed.map(({ app }) => reportConnectionResult(app, 'connected', signal).catch(warn)),
    );
  }

  /** Checks several times, because the service learns of a sign-in with a delay. */
  function startConnectionRefresh() {
    refreshing?.abort();
    refreshing = new AbortController();
    const { signal } = refreshing;
    const runAfter = (ms: number, act: () => unknown) => wait(ms, signal).then(act, () => {});
    let runningRefresh: Promise<void> | null = null;

    function refresh() {
      runningRefresh ??= refreshPendingConnections(signal)
        .catch(logUnlessAborted('Could not refresh OAuth status:', signal))
        .finally(() => {
          runningRefresh = null;
        });
    }

    // A request that is still running may have missed the sign-in, so the last check asks again.
    for (const ms of REFRESH_AT_MS)
      void runAfter(ms, () =>
        runningRefresh && ms === REFRESH_AT_MS.at(-1) ? runningRefresh.then(refresh) : refresh(),
      );
    // The user may have opened another app since.
    const checkedApp = awaitedApp;
    void runAfter(GIVE_UP_AT_MS, () => awaitedApp === checkedApp && stopAwaiting());
  }

  return {
    registerConnection,
    setStatus,
    openConnection,
    /** Called when the user may have returned from a browser that doesn't report it. */
    handleReturn() {
      if (awaitedApp) startConnectionRefresh();
    },
    stopRefreshing() {
      refreshing?.abort();
      stopAwaiting();
    },
  };
}

const logUnlessAborted = (line: string, signal: AbortSignal) => (error: unknown) => {
  if (!signal.aborted) console.warn(`[OnboardingLive][iOS] ${line}`, error);
};
