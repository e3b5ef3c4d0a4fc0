// Shows the result of a change on all screens at once. After `showChange(id, { title: 'B' })`, each cached list with
// this chat says B. The service may still send the old title for a few seconds, so `recentWrites` corrects what is
// loaded.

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
import { isRecent, STALE_FOR_MS, writeMemory } from './writeMemory';

const cachedCopies = (id: string) =>
  queryClient
    .getQueryCache()
    .getAll()
    .flatMap(({ state }) => findRecords(state.data, (record) => record.id === id));

function applyToCachedRecords(...write: Parameters<typeof noteRecordWrite>) {
  const change = noteRecordWrite(...write);
  for (const query of queryClient.getQueryCache().getAll()) {
    const data = withNewestRecords(query.state.data, change);
    if (data !== query.state.data) query.setState({ data });
  }
}

/**
 * Shows a confirmed change wherever the record is in the cache. Null removes a deleted record from every list. If the
 * change affects counts or the order of a list, invalidate that list as well.
 */
export function showChange(id: string, changes: object | null) {
  if (!changes) return applyToCachedRecords(id, null);
  // `recentWrites` corrects only copies that it knows. So this notes the change for each copy, including those from
  // before an optimistic edit.
  const copies = [...copiesBefore(id), ...cachedCopies(id)];
  applyToCachedRecords(
    id,
    copies.map((before) => ({ before, after: withSentFields(before, changes) })),
  );
}

/** Changes only fields that the copy has: some lists contain just a part of the record. */
const withSentFields = (copy: object, changes: object) => ({
  ...copy,
  ...Object.fromEntries(
    Object.entries(changes).filter(([name, value]) => value !== undefined && name in copy),
  ),
});

// `justCreated` calls this after a 404. Another device may have created the record.
writeMemory.isJustCreated = async (ids) => {
  const now = await serviceTime();
  const isNewRecord = ({ id, created_at }: Record<string, unknown>) =>
    typeof id === 'string' && ids.includes(id) && isRecent(Date.parse(asText(created_at) ?? ''), now);
  const cached = queryClient.getQueryCache().getAll();
  return cached.some(({ state }) => findRecords(state.data, isNewRecord).length > 0);
};

/** Like `showChange`, for a field that counts something, such as a folder's chats. */
export function showCountChange(id: string, name: string, by: number) {
  const countOf = (copy: Record<string, unknown>) => asNumber(copy[name]) ?? 0;
  const copies = cachedCopies(id)
    .filter((copy) => typeof copy[name] === 'number')
    // The changes are applied one after another. With copies that say 1 and 2, "2 → 3" must come before "1 → 2", or 1
    // would become 3. If `by` is negative, the lowest count comes first.
    .sort((one, other) => by * (countOf(other) - countOf(one)));
  applyToCachedRecords(
    id,
    copies.map((before) => ({ before, after: { ...before, [name]: countOf(before) + by } })),
  );
}

/** Shows a new record in its list, even if the list is loaded only later. */
export function showNew<Item extends { id: string }>(
  queryKey: QueryKey,
  newItem: Item,
  place: 'first' | 'last',
) {
  if (!newItem.id) return;
  // If the list is loaded, `queryClient` notes the change itself.
  if (queryClient.getQueryData(queryKey) === undefined) noteWrite(queryKey, [], [newItem]);
  queryClient.setQueryData<Item[]>(queryKey, (list) => {
    if (!list || list.some(({ id }) => id === newItem.id)) return list;
    return place === 'first' ? [newItem, ...list] : [...list, newItem];
  });
}

/**
 * Like `showNew`, for a list within the cached data, such as `{ meetings: […] }`. `dataOf` returns such data with only
 * the given items.
 */
export function showNewIn(
  queryKey: QueryKey,
  dataOf: (items: { id: string }[]) => object,
  newItem: { id: string },
) {
  if (!newItem.id) return;
  noteWrite(queryKey, dataOf([]), dataOf([newItem]));
  // `setQueryData` would note the change a second time.
  const query = queryClient.getQueryCache().find({ queryKey });
  if (query?.state.data) query.setState({ data: newest(queryKey, query.state.data) });
}

/**
 * Loads a query again until `isComplete` accepts its state, but no longer than `STALE_FOR_MS`. For example, the service
 * may refuse a deleted record only after a few seconds.
 */
export const readUntil = <Data>(queryKey: QueryKey, isComplete: (state?: QueryState<Data>) => boolean) =>
  pollUntil(
    async () => {
      await queryClient.invalidateQueries({ queryKey });
      return queryClient.getQueryState<Data>(queryKey);
    },
    { isDone: isComplete, intervalMs: 1500, timeoutMs: STALE_FOR_MS },
  );
