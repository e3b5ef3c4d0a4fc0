import { hashKey, type QueryKey } from '@tanstack/react-query';
import { queryClient } from './queryClient';
import { catchUp } from './recentWrites';
import { onUserChange, untilUserChange } from './session/userChange';

export type CacheEdit = { queryKey: QueryKey; edit: (data: never, key: QueryKey) => unknown };

/** Changes every cached query whose key starts with `queryKey`. */
export const cacheEdit = <Data>(
  queryKey: QueryKey,
  edit: (data: Data, key: QueryKey) => Data,
): CacheEdit => ({
  queryKey,
  edit,
});

type Edited = { key: QueryKey; before: unknown; after: unknown };

/** The last ones: each may still be refused. */
let latest: Edited[] = [];
onUserChange(() => {
  latest = [];
});

/** Shows a change before the service has made it. Gives the way back, for when it refuses. */
export async function editOptimistically(edits: CacheEdit[]): Promise<() => void> {
  const stay = untilUserChange();
  // An answer that is still on its way would undo the edit.
  await Promise.all(edits.map(({ queryKey }) => queryClient.cancelQueries({ queryKey })));

  const edited: Edited[] = [];
  for (const { queryKey, edit } of edits) {
    for (const [key, data] of queryClient.getQueriesData({ queryKey })) {
      if (data === undefined) continue;
      const after = queryClient.setQueryData(key, edit(data as never, key));
      const entry = { key, before: data, after };
      edited.unshift(entry);
      latest = [...latest.slice(-20), entry];
    }
  }
  return () => {
    if (stay.aborted) return;
    // What has left the cache meanwhile stays out, and what else was changed stays as it is.
    for (const edit of edited) {
      const { key, before, after } = edit;
      queryClient.setQueryData(key, (now) => {
        if (now === undefined) return now;
        return now === after ? before : catchUp(now, after, before);
      });
      // The way back of a later edit would lead to this one.
      for (const later of latest.slice(latest.indexOf(edit) + 1))
        if (hashKey(later.key) === hashKey(key)) later.before = catchUp(later.before, after, before);
    }
  };
}

/**
 * Options for `useMutation`: the edits show at once and are taken back after a failure. Either way
 * what was edited is read again, since the edit has stopped what was loading.
 */
export const optimistically = <Variables>(editsFor: (variables: Variables) => CacheEdit[]) => ({
  onMutate: (variables: Variables) => editOptimistically(editsFor(variables)),
  onSettled(_result: unknown, error: Error | null, variables: Variables, rollBack?: () => void) {
    if (error) rollBack?.();
    for (const { queryKey } of editsFor(variables)) void queryClient.invalidateQueries({ queryKey });
  },
});
