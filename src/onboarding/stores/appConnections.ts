import { fetchAgentConnections } from '@/marketplace/data/agentConnections';
import { createConnectFlow } from '@/marketplace/data/connectFlow';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import { stopAll } from '@/services/watchStores';
import { authorizeOnboardingConnection, reportOnboardingConnectionResult } from '../data/onboardingApi';
import { type ConnectionsOptions, createConnections } from './connections';
import type { OnboardingFlow } from './flow';

/** Connects apps such as Gmail during the onboarding. */
export function createAppConnections({
  inSession,
  ...options
}: Pick<ConnectionsOptions, 'connectionList' | 'hasSession' | 'onConnectionUpdate'> &
  Pick<OnboardingFlow, 'inSession'>) {
  const connectFlow = createConnectFlow();
  const connections = createConnections({
    ...options,
    authorize: (app) => inSession((sessionId) => authorizeOnboardingConnection({ sessionId, app })),
    report: (app, status) =>
      inSession((sessionId) => reportOnboardingConnectionResult({ sessionId, app, status })),
    fetchAgentConnections,
    openConnectionUrl: connectFlow.openConnectionUrl,
  });

  /** Watches for the user's return from the browser, which platforms report differently. */
  const watchReturns = () =>
    stopAll([
      connectFlow.watchReturns(),
      onForegroundChange((isActive) => isActive && connections.handleReturn()),
      // Such a link returns from an app's sign-in page.
      onIncomingLink((url) => /composio|auth\/callback/i.test(url) && connections.handleReturn()),
      // Runs when watching ends.
      connections.stopRefreshing,
    ]);

  return { connections, watchReturns };
}
