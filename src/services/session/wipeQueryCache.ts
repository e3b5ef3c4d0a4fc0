import { notifyManager } from '@tanstack/react-query';
import { queryClient } from '../queryClient';

/**
 * Leaves nothing of the signed-in user, neither in the cache nor on the screens that are open:
 * they would go on showing what a removed query held. A query with `meta: { isPublic: true }` stays.
 */
export function wipeQueryCache() {
  notifyManager.batch(() => {
    queryClient.getMutationCache().clear();
    for (const query of queryClient.getQueryCache().getAll()) {
      if (query.meta?.isPublic) continue;
      query.reset();
      // A reset brings back the data that a query was created with, which may come from the user's lists.
      query.setState({ data: undefined, dataUpdatedAt: 0, status: 'pending' });
    }
    queryClient.removeQueries({ type: 'inactive' });
  });
}
