import { callApi } from '@/services/callApi';
import { JSON_CONTENT_TYPE, NotAuthenticatedError } from '@/services/fetchAsUser';
import { deletion, makeSure } from '@/services/makeOnce';
import { asFlag, asNumber, asRecords, asText, asTexts, isRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';

/** An app, such as Gmail, that agents can use for the user once it is connected. */
export type ConnectedApp = ReturnType<typeof readConnectedApp>;

/** "pending" means that the user hasn't finished signing in to the app. */
export type AgentConnections = Record<'connected' | 'pending' | 'available', ConnectedApp[]>;

const CONNECTIONS = apiPath`agent/connections`;

export async function fetchAgentConnections(signal?: AbortSignal): Promise<AgentConnections> {
  const lists = await callApi(CONNECTIONS, { deadlineMs: 20_000, signal }).catch(emptyIfSignedOut);
  return {
    connected: asRecords(lists.connected, readConnectedApp),
    pending: asRecords(lists.pending, readConnectedApp),
    available: asRecords(lists.available, readConnectedApp),
  };
}

const readConnectedApp = (app: Record<string, unknown>) => ({
  slug: asText(app.slug) ?? '',
  name: asText(app.name) ?? '',
  isConnected: asFlag(app.isConnected),
  /** Needed to disconnect the app, and for contexts that read its files. */
  connectedAccountId: asText(app.connectedAccountId),
});

/**
 * The link with which the user gives agents access to an app. `redirectUrl` may be null if the app is already connected
 * or pending.
 */
export type AgentConnectLink = Awaited<ReturnType<typeof getAgentConnectLink>>;

export async function getAgentConnectLink(toolkit: string, callbackUrl?: string) {
  const body = { toolkit, callbackUrl: callbackUrl || undefined };
  // If the response is lost, the request is repeated. The app may then be pending, and the service returns no link.
  const link = await makeSure(() => callApi(CONNECTIONS, { body }));
  const account = asText(link.connectedAccountId);
  return {
    redirectUrl: asText(link.redirectUrl),
    alreadyConnected: asFlag(link.alreadyConnected),
    alreadyPending: asFlag(link.alreadyPending),
    // "system" is the service's own access to an app that needs no account. The user can't remove it.
    connectedAccountId: account === 'system' ? null : account,
    toolkit: isRecord(link.toolkit) ? readToolkit(link.toolkit) : null,
  };
}

export async function disconnectAgentTool(connectedAccountId: string): Promise<true> {
  await deletion(() =>
    callApi(CONNECTIONS, {
      method: 'DELETE',
      headers: JSON_CONTENT_TYPE,
      query: { connectedAccountId },
    }),
  );
  return true;
}

/** An app in the catalogue. The service calls it a toolkit. */
export type AgentToolkit = ReturnType<typeof readToolkit>;

export type ToolkitQuery = {
  /** Starts at 1. */
  page?: number;
  pageSize?: number;
  search?: string;
  /** "all" means any category. */
  category?: string;
  popularOnly?: boolean;
};

export type ToolkitPage = Awaited<ReturnType<typeof fetchToolkits>>;

export async function fetchToolkits(options: ToolkitQuery = {}) {
  const query = {
    page: options.page || null,
    pageSize: options.pageSize || null,
    search: options.search?.trim() || null,
    category: options.category === 'all' ? null : options.category || null,
    popular: options.popularOnly || null,
  };
  const page = await callApi(apiPath`agent/toolkits`, { query }).catch(emptyIfSignedOut);
  const toolkits = asRecords(page.toolkits, readToolkit);
  return {
    toolkits,
    categories: Array.isArray(page.categories) ? page.categories : [],
    categoryTabs: asRecords(page.categoryTabs, (tab) => ({
      id: asText(tab.id) ?? '',
      label: asText(tab.label) ?? '',
    })),
    total: asNumber(page.total) ?? 0,
    connectedCount: asNumber(page.connectedCount) ?? 0,
    popularCount: asNumber(page.popularCount) ?? 0,
    page: asNumber(page.page) ?? (options.page || 1),
    pageSize: asNumber(page.pageSize) ?? (options.pageSize || toolkits.length),
    totalPages: asNumber(page.totalPages) ?? 1,
    hasMore: asFlag(page.hasMore),
  };
}

const readToolkit = (toolkit: Record<string, unknown>) => ({
  slug: asText(toolkit.slug) ?? '',
  name: asText(toolkit.name) ?? '',
  description: asText(toolkit.description) ?? '',
  logoUrl: asText(toolkit.logoUrl),
  categories: asTexts(toolkit.categories ?? [toolkit.category]),
  isConnected: asFlag(toolkit.isConnected),
  isPending: asFlag(toolkit.isPending),
  connectedAccountId: asText(toolkit.connectedAccountId),
});

function emptyIfSignedOut(error: unknown): Record<string, unknown> {
  if (error instanceof NotAuthenticatedError) return {};
  throw error;
}
