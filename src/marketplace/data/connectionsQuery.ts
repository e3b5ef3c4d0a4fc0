import { queryOptions, useQuery } from '@tanstack/react-query';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { fetchAgentConnections } from './agentConnections';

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

export function useConnectionCounts() {
  const { data } = useQuery(agentConnectionsQuery);
  return { connectedCount: data?.connected.length ?? 0, pendingCount: data?.pending.length ?? 0 };
}
