import { failFromResponse } from '@/services/apiErrors';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { asFlag, asNumber, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { apiPath, withRequestDeadline } from '@/services/requests';

/** An app in which agents may act for the user. */
export type ConnectedApp = {
  slug: string;
  name: string;
  isConnected: boolean;
  /** Names the connection when it is to end. */
  connectedAccountId: string | null;
};

/** Pending: the user hasn't finished the sign-in at the app. */
export type AgentConnections = Record<'connected' | 'pending' | 'available', ConnectedApp[]>;

const CONNECTIONS = apiPath`agent/connections`;

/** Someone who isn't signed in has no connections; neither is it an error. */
export const fetchAgentConnections = (signal?: AbortSignal): Promise<AgentConnections> =>
  withRequestDeadline(
    async (deadline) => {
      const lists = await readForUser(() => fetchAsUser(CONNECTIONS, { signal: deadline }));
      return {
        connected: asRecords(lists.connected, readConnectedApp),
        pending: asRecords(lists.pending, readConnectedApp),
        available: asRecords(lists.available, readConnectedApp),
      };
    },
    20_000,
    signal,
  );

const readConnectedApp = (app: Record<string, unknown>): ConnectedApp => ({
  slug: asText(app.slug) ?? '',
  name: asText(app.name) ?? '',
  isConnected: asFlag(app.isConnected),
  connectedAccountId: asText(app.connectedAccountId),
});

/** Where the user lets agents into an app, unless that is done or under way. */
export type AgentConnectLink = {
  redirectUrl: string | null;
  alreadyConnected: boolean;
  alreadyPending: boolean;
  connectedAccountId: string | null;
};

export async function getAgentConnectLink(toolkit: string, callbackUrl?: string): Promise<AgentConnectLink> {
  const body = JSON.stringify({ toolkit, callbackUrl: callbackUrl || undefined });
  const response = await fetchAsUser(CONNECTIONS, { method: 'POST', body });
  if (!response.ok) return failFromResponse(response);

  const link = asRecord(await response.json());
  const account = asText(link.connectedAccountId);
  return {
    redirectUrl: asText(link.redirectUrl),
    alreadyConnected: asFlag(link.alreadyConnected),
    alreadyPending: asFlag(link.alreadyPending),
    // The service's own access to a toolkit that needs no account: nothing that a user could end.
    connectedAccountId: account === 'system' ? null : account,
  };
}

export async function disconnectAgentTool(connectedAccountId: string): Promise<void> {
  const response = await fetchAsUser(CONNECTIONS, { method: 'DELETE', query: { connectedAccountId } });
  if (!response.ok) return failFromResponse(response);
}

/** An app that can be connected. */
export type AgentToolkit = {
  slug: string;
  name: string;
  description: string;
  logoUrl: string | null;
  categories: string[];
  isConnected: boolean;
  isPending: boolean;
  connectedAccountId: string | null;
};

export type ToolkitQuery = {
  /** From 1. */
  page?: number;
  pageSize?: number;
  search?: string;
  /** "all" is none. */
  category?: string;
  popularOnly?: boolean;
};

export type ToolkitPage = {
  toolkits: AgentToolkit[];
  categoryTabs: { id: string; label: string }[];
  /** Of all pages. */
  total: number;
  connectedCount: number;
  popularCount: number;
  page: number;
  pageSize: number;
  totalPages: number;
  hasMore: boolean;
};

/** One page of the catalogue; an empty one for someone who isn't signed in. */
export async function fetchToolkits(wanted: ToolkitQuery = {}): Promise<ToolkitPage> {
  const query = {
    page: wanted.page || null,
    pageSize: wanted.pageSize || null,
    search: wanted.search?.trim() || null,
    category: wanted.category === 'all' ? null : wanted.category || null,
    popular: wanted.popularOnly || null,
  };
  const page = await readForUser(() => fetchAsUser(apiPath`agent/toolkits`, { query }));
  const toolkits = asRecords(page.toolkits, readToolkit);
  return {
    toolkits,
    categoryTabs: asRecords(page.categoryTabs, (tab) => ({
      id: asText(tab.id) ?? '',
      label: asText(tab.label) ?? '',
    })),
    total: asNumber(page.total) ?? 0,
    connectedCount: asNumber(page.connectedCount) ?? 0,
    popularCount: asNumber(page.popularCount) ?? 0,
    page: asNumber(page.page) ?? (wanted.page || 1),
    pageSize: asNumber(page.pageSize) ?? (wanted.pageSize || toolkits.length),
    totalPages: asNumber(page.totalPages) ?? 1,
    hasMore: asFlag(page.hasMore),
  };
}

const readToolkit = (toolkit: Record<string, unknown>): AgentToolkit => ({
  slug: asText(toolkit.slug) ?? '',
  name: asText(toolkit.name) ?? '',
  description: asText(toolkit.description) ?? '',
  logoUrl: asText(toolkit.logoUrl),
  categories: asTexts(toolkit.categories ?? [toolkit.category]),
  isConnected: asFlag(toolkit.isConnected),
  isPending: asFlag(toolkit.isPending),
  connectedAccountId: asText(toolkit.connectedAccountId),
});

/** What the service answers; nothing when nobody is signed in. */
async function readForUser(send: () => Promise<Response>): Promise<Record<string, unknown>> {
  const response = await send().catch((error) => {
    if (error instanceof NotAuthenticatedError) return null;
    throw error;
  });
  if (!response || response.status === 401) return {};
  if (!response.ok) return failFromResponse(response);
  return asRecord(await response.json());
}
