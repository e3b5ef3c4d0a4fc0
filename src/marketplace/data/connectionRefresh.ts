import { AGENT_CONNECTIONS_KEY } from './connectionsQuery';
import { createRefreshBursts } from './refreshBursts';

/** Shared by all screens of the signed-in user. */
export const { refresh: refreshConnections, retain: retainConnectionRefresh } = createRefreshBursts({
  queryKey: AGENT_CONNECTIONS_KEY,
  exact: true,
});
