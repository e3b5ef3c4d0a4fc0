import { hashKey, type QueryKey } from '@tanstack/react-query';
import { idOf, isSame } from './mergeChange';
import { isRecord } from './parse';
import { onUserChange } from './session/userChange';

/**
 * So long after a change the service may still answer now and then as if it hadn't been made: from a replica, from a
 * cache, or since a row is made behind the first frame.
 */
export const LAG_MS = 6000;

/** What stood there before a change, and what stands there now. */
type Write = { before: unknown; after: unknown; at: number };

const writes = new Map<string, Write[]>();
onUserChange(() => writes.clear());

const isRecent = ({ at }: Write) => Date.now() - at < LAG_MS;

/**
 * Notes what the app has just put in the place of something else. `queryClient` does so for all that is cached; whoever
 * reads a record before saving it, and caches nothing, does it itself.
 */
export function noteWrite(key: QueryKey, before: unknown, after: unknown) {
  if (before === undefined) return;
  for (const [hash, list] of writes) if (!list.some(isRecent)) writes.delete(hash);

  const hash = hashKey(key);
  const earlier = writes.get(hash) ?? [];
  // The very object that stood there before: the service has refused the change, and it is taken back.
  const isWayBack = isRecord(after) || Array.isArray(after) ? earlier.at(-1)?.before === after : false;
  writes.set(hash, isWayBack ? earlier.slice(0, -1) : [...earlier, { before, after, at: Date.now() }]);
}

/**
 * What has just been written is newer than what is read: wherever `read` holds what stood there before, it gets what
 * stands there now. Anything else in it is somebody's newer change, and stays.
 */
export const newest = <Data>(key: QueryKey, read: Data): Data =>
  (writes.get(hashKey(key)) ?? [])
    .filter(isRecent)
    .reduce((data, { before, after }) => catchUp(data, before, after), read as unknown) as Data;

function catchUp(read: unknown, before: unknown, after: unknown): unknown {
  // What an edit hasn't touched is the same object still.
  if (Object.is(before, after)) return read;
  if (isRecord(read) && isRecord(before) && isRecord(after)) return catchUpMembers(read, before, after);
  if (Array.isArray(read) && Array.isArray(before) && Array.isArray(after))
    return catchUpItems(read, before, after);
  return isSame(read, before) ? after : read;
}

type Members = Record<string, unknown>;
type Items = Map<unknown, unknown>;

function catchUpMembers(read: Members, before: Members, after: Members) {
  const members = { ...read };
  for (const name of Object.keys({ ...before, ...after })) {
    members[name] = catchUp(read[name], before[name], after[name]);
    if (members[name] === undefined) delete members[name];
  }
  return members;
}

function catchUpItems(read: unknown[], before: unknown[], after: unknown[]) {
  // The pages of a list have no ids: each stands for its place.
  if ([...read, ...before, ...after].some((item) => isRecord(idOf(item))))
    return read.map((item, at) =>
      at < Math.min(before.length, after.length) ? catchUp(item, before[at], after[at]) : item,
    );

  const [found, earlier, current] = [read, before, after].map(
    (list) => new Map(list.map((item) => [idOf(item), item])),
  ) as [Items, Items, Items];
  const caughtUp = (id: unknown) =>
    earlier.has(id) && current.has(id)
      ? catchUp(found.get(id), earlier.get(id), current.get(id))
      : found.get(id);

  const isAsBefore = isSame(read.map(idOf), before.map(idOf));
  if (isAsBefore) return after.map((item) => (found.has(idOf(item)) ? caughtUp(idOf(item)) : item));

  const items = read
    .map(idOf)
    .filter((id) => !earlier.has(id) || current.has(id))
    .map(caughtUp);
  for (const [at, item] of after.entries())
    if (!earlier.has(idOf(item)) && !found.has(idOf(item))) items.splice(at, 0, item);
  return items;
}
