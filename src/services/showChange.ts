import type { QueryKey, QueryState } from '@tanstack/react-query';
import { asNumber, asText } from './parse';
import { queryClient } from './queryClient';
import {
  copiesBefore,
  findRecords,
  newest,
  noteRecordWrite,
  noteWrite,
  withNewestRecords,
} from './recentWrites';
import { serviceTime } from './session/serviceClock';
import { pollUntil } from './timing';
import { isRecent, LAG_MS, writeMemory } from './writeMemory';

const cachedCopies = (id: string) =>
  queryClient
    .getQueryCache()
    .getAll()
    .flatMap(({ state }) => findRecords(state.data, (record) => record.id === id));

function applyToCache(...write: Parameters<typeof noteRecordWrite>) {
  // The earlier changes are in the cache already, so this applies only the new one.
  const change = noteRecordWrite(...write);
  for (const query of queryClient.getQueryCache().getAll()) {
    const data = withNewestRecords(query.state.data, change);
    if (data !== query.state.data) query.setState({ data });
  }
}

/**
 * Shows a change that the service has confirmed: at once in all cached data that contains the record, and in
 * everything that is loaded in the next few seconds. Null means that the record was deleted, and removes it
 * from every list. If the change affects counts or the order of a list, invalidate that list as well.
 */
export function showChange(id: string, changes: object | null) {
  if (!changes) return applyToCache(id, null);
  // An optimistic edit is in the cache already, so this includes the copies from before it.
  const copies = [...copiesBefore(id), ...cachedCopies(id)];
  applyToCache(
    id,
    copies.map((before) => ({ before, after: withSentFields(before, changes) })),
  );
}

/**
 * Changes only the fields that were sent. A copy that holds just a part of the record gets no more fields.
 */
const withSentFields = (copy: object, changes: object) => ({
  ...copy,
  ...Object.fromEntries(
    Object.entries(changes).filter(([name, value]) => value !== undefined && name in copy),
  ),
});

// Finds records that another device has just made, by their creation date in cached data.
writeMemory.isNew = async (ids) => {
  const now = await serviceTime();
  const isNewRecord = ({ id, created_at }: Record<string, unknown>) =>
    typeof id === 'string' && ids.includes(id) && isRecent(Date.parse(asText(created_at) ?? ''), now);
  const cached = queryClient.getQueryCache().getAll();
  return cached.some(({ state }) => findRecords(state.data, isNewRecord).length > 0);
};

/** The same for a count that the service keeps for a record, such as the chats in a folder. */
export function showCount(id: string, name: string, by: number) {
  const countOf = (copy: Record<string, unknown>) => asNumber(copy[name]) ?? 0;
  const copies = cachedCopies(id)
    .filter((copy) => typeof copy[name] === 'number')
    // Sorted so that no copy is changed twice: one copy's new count may be another's old one.
    .sort((one, other) => by * (countOf(other) - countOf(one)));
  applyToCache(
    id,
    copies.map((before) => ({ before, after: { ...before, [name]: countOf(before) + by } })),
  );
}

/**
 * Shows a record that the service has just made in its list, also if the list is loaded only now and doesn't
 * contain it yet.
 */
export function showNew<Item extends { id: string }>(
  queryKey: QueryKey,
  made: Item,
  place: 'first' | 'last',
) {
  if (!made.id) return;
  if (queryClient.getQueryData(queryKey) === undefined) noteWrite(queryKey, [], [made]);
  queryClient.setQueryData<Item[]>(queryKey, (list) => {
    if (!list || list.some(({ id }) => id === made.id)) return list;
    return place === 'first' ? [made, ...list] : [...list, made];
  });
}

/**
 * The same for a list that is only a part of the cached data. `dataOf` returns such data with the given items
 * and nothing else.
 */
export function showNewIn(
  queryKey: QueryKey,
  dataOf: (items: { id: string }[]) => object,
  made: { id: string },
) {
  if (!made.id) return;
  noteWrite(queryKey, dataOf([]), dataOf([made]));
  // Doesn't use `setQueryData`, because that would note another write, which would keep the list's count at
  // this number, whatever else is made or deleted.
  const query = queryClient.getQueryCache().find({ queryKey });
  if (query?.state.data) query.setState({ data: newest(queryKey, query.state.data) });
}

/**
 * Loads a query again until it has what only the service can tell, such as the id of a new version. Screens
 * that show the query see each response.
 */
export const readUntil = <Data>(queryKey: QueryKey, isTold: (state?: QueryState<Data>) => boolean) =>
  pollUntil(
    async () => {
      await queryClient.invalidateQueries({ queryKey });
      return queryClient.getQueryState<Data>(queryKey);
    },
    { isDone: isTold, intervalMs: 1500, timeoutMs: LAG_MS },
  );
