import { fetchAgentConnections } from '@/marketplace/data/agentConnections';
import { createConnectFlow } from '@/marketplace/data/connectFlow';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import { stopAll } from '@/services/watchStores';
import { authorizeOnboardingConnection, reportOnboardingConnectionResult } from '../data/onboardingApi';
import { type ConnectionsWorld, createConnections } from './connections';

/** The connections with the real service and the real browser. */
export function createAppConnections(
  owner: Pick<ConnectionsWorld, 'connectionList' | 'sessionId' | 'onConnectionUpdate'>,
) {
  const flow = createConnectFlow();
  const connections = createConnections({
    ...owner,
    authorize: authorizeOnboardingConnection,
    report: reportOnboardingConnectionResult,
    fetchAgentConnections,
    openConnectionUrl: flow.openConnectionUrl,
  });

  /** Returns how to stop. */
  const watchReturns = () =>
    stopAll([
      flow.watchReturns(),
      onForegroundChange((isActive) => isActive && connections.noticeReturn()),
      onIncomingLink((url) => /composio|auth\/callback/i.test(url) && connections.noticeReturn()),
      connections.stopRefreshing,
    ]);

  return { connections, watchReturns };
}
