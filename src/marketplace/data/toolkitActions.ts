import { createStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { patch, stopAll } from '@/services/watchStores';
import { disconnectAgentTool } from './agentConnections';
import { RETURN_LINK } from './connectCallbackUrl';
import { type ConnectionResult, createConnectFlow } from './connectFlow';
import { removeConnection } from './connectionsQuery';
import { createRefreshBursts } from './refreshBursts';
import { markAsDisconnected, TOOLKITS_KEY } from './toolkitCatalogue';

/** Refreshes the catalogue after an app was connected. A closed one is only marked as stale. */
const catalogueRefresh = createRefreshBursts({ queryKey: TOOLKITS_KEY });
catalogueRefresh.retain();

const SUCCESSFUL_RESULTS: ConnectionResult['kind'][] = [
  'browser-opened',
  'already-connected',
  'already-pending',
];

export type ToolkitActions = ReturnType<typeof createToolkitActions>;

/** After this time, another press isn't part of a double press. */
const DOUBLE_PRESS_MS = 1000;

/**
 * Connects and disconnects apps, one at a time. Each action returns whether it has succeeded while the catalogue was
 * open.
 */
export function createToolkitActions() {
  const state = createStore<{ actingSlug: string | null; hasFailed: boolean }>({
    actingSlug: null,
    hasFailed: false,
  });
  const flow = createConnectFlow({ onFinish: catalogueRefresh.refresh });
  let untilClosed = new AbortController();

  /** The next action can begin once this one has ended or called `release`. */
  async function runAction(
    slug: string,
    action: (signal: AbortSignal, release: () => void) => Promise<boolean>,
  ) {
    const { signal } = untilClosed;
    if (signal.aborted || state.snapshot().actingSlug) return false;
    state.set({ actingSlug: slug, hasFailed: false });
    const release = () => state.snapshot().actingSlug === slug && patch(state, { actingSlug: null });
    const isDone = await action(signal, release);
    release();
    patch(state, { hasFailed: !isDone });
    return isDone && !signal.aborted;
  }

  return {
    state,
    clearFailure: () => patch(state, { hasFailed: false }),

    /** Call this directly in the press handler, because browsers open no window later. */
    connect: (slug: string) =>
      runAction(slug, async (signal, release) => {
        const { kind } = await flow.connectAppDetailed(slug, {
          deeplink: `${RETURN_LINK}?source=ios-app`,
          signal,
          // In a browser, the window with the sign-in page may be hidden behind others.
          onOpen: () => setTimeout(release, DOUBLE_PRESS_MS),
        });
        if (SUCCESSFUL_RESULTS.includes(kind)) catalogueRefresh.refresh();
        return SUCCESSFUL_RESULTS.includes(kind);
      }),

    disconnect: (slug: string, connectedAccountId: string) =>
      runAction(slug, async () => {
        try {
          await disconnectAgentTool(connectedAccountId);
        } catch (error) {
          console.warn('Error disconnecting toolkit:', error);
          return false;
        }
        markAsDisconnected(slug);
        removeConnection(connectedAccountId);
        void queryClient.invalidateQueries({ queryKey: TOOLKITS_KEY });
        return true;
      }),

    /** Call this when the catalogue is shown, and the returned function when it closes. */
    start() {
      untilClosed = new AbortController();
      const invalidateList = () => void queryClient.invalidateQueries({ queryKey: TOOLKITS_KEY });
      return stopAll([flow.watchReturns(), () => untilClosed.abort(), invalidateList]);
    },
  };
}
