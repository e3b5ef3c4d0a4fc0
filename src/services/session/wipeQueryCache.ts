import { notifyManager } from '@tanstack/react-query';
import { queryClient } from '../queryClient';

/**
 * Removes the user's data from the cache and from the open screens, which would otherwise go on showing it. Queries
 * with `meta: { isPublic: true }` stay if a screen uses them.
 */
export function wipeQueryCache() {
  notifyManager.batch(() => {
    queryClient.getMutationCache().clear();
    for (const query of queryClient.getQueryCache().getAll()) {
      if (query.meta?.isPublic) continue;
      query.reset();
      // `reset` brings back the data that a query was created with, which may come from the user's lists.
      query.setState({ data: undefined, dataUpdatedAt: 0, status: 'pending' });
    }
    queryClient.removeQueries({ type: 'inactive' });
  });
}
