/*
 * Gives screens the user's connected and pending apps, with the actions to connect and disconnect
 * them. The lists come from a shared query, and the progress of connecting an app from a flow that
 * the hook creates.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useStore } from '@/services/createStore';
import { useAuth } from '@/services/session/AuthProvider';
import { disconnectAgentTool } from './agentConnections';
import { createConnectFlow } from './connectFlow';
import { agentConnectionsQuery, removeConnection } from './connectionsQuery';

/**
 * Reports failure as false instead of throwing. The app leaves the cached lists only after the
 * service has accepted the request.
 */
async function disconnectApp(connectedAccountId: string) {
  try {
    await disconnectAgentTool(connectedAccountId);
  } catch (error) {
    console.warn('Error disconnecting app:', error);
    return false;
  }
  removeConnection(connectedAccountId);
  return true;
}

export type Connections = ReturnType<typeof useAgentConnections>;

export function useAgentConnections() {
  const auth = useAuth();
  // Undefined while the session loads and when nobody is signed in. The query waits in both cases.
  const accountId = auth.isLoading ? undefined : auth.user?.id;
  const { data, isLoading, refetch } = useQuery({
    ...agentConnectionsQuery,
    enabled: accountId !== undefined,
  });
  // The function form creates one flow on the first render and keeps it.
  const [flow] = useState(() => createConnectFlow());
  const { connectingApp, verifyingApp } = useStore(flow.state);
  useEffect(() => (accountId ? flow.watchReturns() : undefined), [flow, accountId]);

  const { connected = [], pending = [] } = data ?? {};
  return {
    connectedApps: connected,
    pendingApps: pending,
    connectedCount: connected.length,
    pendingCount: pending.length,
    isLoading,
    // The query's own `refetch` would run even while the query is disabled, hence the check.
    refetch: async () => (accountId ? void (await refetch()) : undefined),
    connectAppDetailed: flow.connectAppDetailed,
    openConnectionUrl: flow.openConnectionUrl,
    disconnectApp,
    connectingApp,
    // Null as soon as the service lists the app as connected.
    verifyingApp: connected.some(({ slug }) => slug === verifyingApp) ? null : verifyingApp,
  };
}
