import { AGENT_CONNECTIONS_KEY } from './connectionsQuery';
import { createRefreshBursts } from './refreshBursts';

/** All screens of the signed-in user share one burst. */
export const { refresh: refreshConnections, retain: retainConnectionRefresh } = createRefreshBursts({
  queryKey: AGENT_CONNECTIONS_KEY,
  exact: true,
});
