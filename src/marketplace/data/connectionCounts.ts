/*
 * Counts the user's connected and pending apps from the cached list of connections, which stays
 * fresh for five minutes. Both counts are 0 while there is no data.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { fetchAgentConnections } from './agentConnections';

const FRESH_MS = 300_000;

export const agentConnectionsQuery = queryOptions({
  queryKey: ['agent-connections'],
  queryFn: ({ signal }) => fetchAgentConnections(signal),
  staleTime: FRESH_MS,
  gcTime: FRESH_MS,
  refetchOnMount: false,
});

export function useConnectionCounts() {
  const { data } = useQuery(agentConnectionsQuery);
  return { connectedCount: data?.connected.length ?? 0, pendingCount: data?.pending.length ?? 0 };
}
