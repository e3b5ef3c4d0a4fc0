import { fetchAgentConnections } from '@/marketplace/data/agentConnections';
import { createConnectFlow } from '@/marketplace/data/connectFlow';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import { stopAll } from '@/services/watchStores';
import { authorizeOnboardingConnection, reportOnboardingConnectionResult } from '../data/onboardingApi';
import { type ConnectionsWorld, createConnections } from './connections';
import type { Stage } from './stage';

/** Creates the connections with the real service and the real browser. */
export function createAppConnections({
  inSession,
  ...owner
}: Pick<ConnectionsWorld, 'connectionList' | 'hasSession' | 'onConnectionUpdate'> &
  Pick<Stage, 'inSession'>) {
  const flow = createConnectFlow();
  const connections = createConnections({
    ...owner,
    authorize: (app) => inSession((sessionId) => authorizeOnboardingConnection({ sessionId, app })),
    report: (app, status) =>
      inSession((sessionId) => reportOnboardingConnectionResult({ sessionId, app, status })),
    fetchAgentConnections,
    openConnectionUrl: flow.openConnectionUrl,
  });

  /** Watches for the user's return from the browser. Returns a function that stops this. */
  const watchReturns = () =>
    stopAll([
      flow.watchReturns(),
      onForegroundChange((isActive) => isActive && connections.noticeReturn()),
      onIncomingLink((url) => /composio|auth\/callback/i.test(url) && connections.noticeReturn()),
      connections.stopRefreshing,
    ]);

  return { connections, watchReturns };
}
