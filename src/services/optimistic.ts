import { hashKey, type QueryKey } from '@tanstack/react-query';
import { queryClient } from './queryClient';
import { applyChange } from './recentWrites';
import { onUserChange, untilUserChange } from './session/userChange';

export type CacheEdit = { queryKey: QueryKey; edit: (data: never, key: QueryKey) => unknown };

/** An edit of every cached query whose key starts with `queryKey`. */
export const cacheEdit = <Data>(
  queryKey: QueryKey,
  edit: (data: Data, key: QueryKey) => Data,
): CacheEdit => ({
  queryKey,
  edit,
});

type CacheChange = { key: QueryKey; before: unknown; after: unknown };

/** These may still be rolled back. */
let latestChanges: CacheChange[] = [];
onUserChange(() => {
  latestChanges = [];
});

/** Shows a change before the service has made it. Returns a function that rolls it back. */
export async function editOptimistically(edits: CacheEdit[]): Promise<() => void> {
  const userChangeSignal = untilUserChange();
  // A running request would overwrite the edit.
  await Promise.all(edits.map(({ queryKey }) => queryClient.cancelQueries({ queryKey })));

  const changes: CacheChange[] = [];
  for (const { queryKey, edit } of edits) {
    for (const [key, data] of queryClient.getQueriesData({ queryKey })) {
      if (data === undefined) continue;
      const after = queryClient.setQueryData(key, edit(data as never, key));
      const change = { key, before: data, after };
      // The last change is undone first.
      changes.unshift(change);
      latestChanges = [...latestChanges.slice(-20), change];
    }
  }
  return () => {
    if (userChangeSignal.aborted) return;
    // Applies this edit backwards, from `after` to `before`. Later changes to the data stay.
    for (const change of changes) {
      const { key, before, after } = change;
      queryClient.setQueryData(key, (now) => {
        if (now === undefined) return now;
        return now === after ? before : applyChange(now, after, before);
      });
      // Example: this edit has renamed A to B, and a later one B to C. A rollback of the later one would restore B, so
      // this changes its `before` to A.
      for (const later of latestChanges.slice(latestChanges.indexOf(change) + 1))
        if (hashKey(later.key) === hashKey(key)) later.before = applyChange(later.before, after, before);
    }
  };
}

/**
 * Options for `useMutation` that show the edits at once, and roll them back if the mutation fails. In both cases, the
 * queries are then reloaded, because their requests were cancelled.
 */
export const optimistically = <Variables>(editsFor: (variables: Variables) => CacheEdit[]) => ({
  onMutate: (variables: Variables) => editOptimistically(editsFor(variables)),
  onSettled(_result: unknown, error: Error | null, variables: Variables, rollBack?: () => void) {
    if (error) rollBack?.();
    for (const { queryKey } of editsFor(variables)) void queryClient.invalidateQueries({ queryKey });
  },
});
