import { queryOptions, useQuery } from '@tanstack/react-query';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { queryClient } from '@/services/queryClient';
import { type AgentConnections, type ConnectedApp, fetchAgentConnections } from './agentConnections';

export const AGENT_CONNECTIONS_KEY = ['agent-connections'];

const STALE_AFTER_MS = 300_000;

/** The apps that the user has connected or can connect. */
export const agentConnectionsQuery = queryOptions({
  queryKey: AGENT_CONNECTIONS_KEY,
  queryFn: ({ signal }) => fetchAgentConnections(signal),
  staleTime: STALE_AFTER_MS,
  gcTime: STALE_AFTER_MS,
  refetchOnMount: false,
  retry: (failures, error) => failures < 2 && !isPermanentFailure(error),
});

/** Call this after an app was disconnected, so that nothing counts it as connected until the list has loaded again. */
export function removeConnection(connectedAccountId: string) {
  const withoutApp = (apps: ConnectedApp[]) =>
    apps.filter((app) => app.connectedAccountId !== connectedAccountId);
  queryClient.setQueryData(
    AGENT_CONNECTIONS_KEY,
    (lists?: AgentConnections) =>
      lists && { ...lists, connected: withoutApp(lists.connected), pending: withoutApp(lists.pending) },
  );
  void queryClient.invalidateQueries({ queryKey: AGENT_CONNECTIONS_KEY });
}

export function useConnectionCounts() {
  const { data } = useQuery(agentConnectionsQuery);
  return { connectedCount: data?.connected.length ?? 0, pendingCount: data?.pending.length ?? 0 };
}
