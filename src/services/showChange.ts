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

function show(...write: Parameters<typeof noteRecordWrite>) {
  // What is cached has the earlier ones already.
  const change = noteRecordWrite(...write);
  for (const query of queryClient.getQueryCache().getAll()) {
    const data = withNewestRecords(query.state.data, change);
    if (data !== query.state.data) query.setState({ data });
  }
}

/**
 * What the service has confirmed of a record shows at once in all that holds it, and in all that is read in the next
 * seconds. Null: it was deleted, and leaves every list. For counts and the order of a list, invalidate it as well.
 */
export function showChange(id: string, changes: object | null) {
  if (!changes) return show(id, null);
  // A change that was shown before the service had it is in the cache already.
  const copies = [...copiesBefore(id), ...cachedCopies(id)];
  show(
    id,
    copies.map((before) => ({ before, after: withSent(before, changes) })),
  );
}

/** What isn't sent stays as it is, and a copy that holds only some of the record gets no more of it. */
const withSent = (copy: object, changes: object) => ({
  ...copy,
  ...Object.fromEntries(
    Object.entries(changes).filter(([name, value]) => value !== undefined && name in copy),
  ),
});

// What another device has just made is known from a list, or from an earlier read.
writeMemory.isNew = async (ids) => {
  const now = await serviceTime();
  const isMeant = ({ id, created_at }: Record<string, unknown>) =>
    typeof id === 'string' && ids.includes(id) && isRecent(Date.parse(asText(created_at) ?? ''), now);
  const cached = queryClient.getQueryCache().getAll();
  return cached.some(({ state }) => findRecords(state.data, isMeant).length > 0);
};

/** The same for what the service counts of a record, such as a folder's chats. */
export function showCount(id: string, name: string, by: number) {
  const countOf = (copy: Record<string, unknown>) => asNumber(copy[name]) ?? 0;
  const copies = cachedCopies(id)
    .filter((copy) => typeof copy[name] === 'number')
    // One copy's new count may be another's old one, and isn't to be changed twice.
    .sort((one, other) => by * (countOf(other) - countOf(one)));
  show(
    id,
    copies.map((before) => ({ before, after: { ...before, [name]: countOf(before) + by } })),
  );
}

/** What the service has just made stands in its list before that is read with it, also in one that is read only now. */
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

/** The same where the list is part of what is cached: `dataOf` gives that for a list that holds nothing else. */
export function showNewIn(
  queryKey: QueryKey,
  dataOf: (items: { id: string }[]) => object,
  made: { id: string },
) {
  if (!made.id) return;
  noteWrite(queryKey, dataOf([]), dataOf([made]));
  // Not as a write of its own: that would hold the list's count, whatever else is made or deleted.
  const query = queryClient.getQueryCache().find({ queryKey });
  if (query?.state.data) query.setState({ data: newest(queryKey, query.state.data) });
}

/** For what only the service can tell, such as the id of a new version: whoever looks at the query sees it come. */
export const readUntil = <Data>(queryKey: QueryKey, isTold: (state?: QueryState<Data>) => boolean) =>
  pollUntil(
    async () => {
      await queryClient.invalidateQueries({ queryKey });
      return queryClient.getQueryState<Data>(queryKey);
    },
    { isDone: isTold, intervalMs: 1500, timeoutMs: LAG_MS },
  );
