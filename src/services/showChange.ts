import type { QueryKey } from '@tanstack/react-query';
import { queryClient } from './queryClient';
import { findCopies, noteRecordWrite, withNewestRecords } from './recentWrites';

/**
 * What the service has confirmed of a record shows at once in all that holds it, and in all that is read in the next
 * seconds. Null: it was deleted, and leaves every list. For counts and the order of a list, invalidate it as well.
 */
export function showChange(id: string, changes: object | null) {
  const queries = queryClient.getQueryCache().getAll();
  const copies = queries.flatMap(({ state }) => findCopies(id, state.data));
  // What isn't sent stays as it is.
  const sent =
    changes && Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined));
  noteRecordWrite(id, copies, sent);
  for (const query of queries) {
    const data = withNewestRecords(query.state.data);
    if (data !== query.state.data) query.setState({ data });
  }
}

/** What the service has just made stands in its list before that is read with it. */
export const showNew = <Item extends { id: string }>(
  queryKey: QueryKey,
  made: Item,
  place: 'first' | 'last',
) =>
  queryClient.setQueryData<Item[]>(queryKey, (list) => {
    if (!list || !made.id || list.some(({ id }) => id === made.id)) return list;
    return place === 'first' ? [made, ...list] : [...list, made];
  });
