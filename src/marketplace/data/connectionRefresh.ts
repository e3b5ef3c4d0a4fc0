import { AGENT_CONNECTIONS_KEY } from './connectionsQuery';
import { createRefreshBursts } from './refreshBursts';

/** Loads the connected apps again after the user has connected one. All screens share this. */
export const { refresh: refreshConnections, retain: retainConnectionRefresh } = createRefreshBursts({
  queryKey: AGENT_CONNECTIONS_KEY,
  exact: true,
});
