import { hashKey, type QueryKey } from '@tanstack/react-query';
import { idOf, isSame } from './mergeChange';
import { asRecord, isRecord } from './parse';
import { onUserChange } from './session/userChange';
import { LAG_MS, writeMemory } from './writeMemory';

/** What stood there before a change, and what stands there now. */
type Write = { before: unknown; after: unknown; at: number };

const writes = new Map<string, Write[]>();
/** By a record's id, wherever it is listed. Of a deleted one nothing stands there now. */
const recordWrites = new Map<unknown, Write[]>();
onUserChange(() => {
  writes.clear();
  recordWrites.clear();
});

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
 * Notes what the service has confirmed of a record, for all lists that hold it. `copies` are those that were read
 * before. Null: it was deleted.
 */
export function noteRecordWrite(id: string, copies: Members[], changes: object | null) {
  const at = Date.now();
  const now = changes
    ? copies.map((before) => ({ before, after: { ...before, ...changes }, at }))
    : [{ before: null, after: null, at }];
  recordWrites.set(id, [...(recordWrites.get(id) ?? []), ...now]);
}

/**
 * What has just been written is newer than what is read: wherever `read` holds what stood there before, it gets what
 * stands there now. Anything else in it is somebody's newer change, and stays.
 */
export function newest<Data>(key: QueryKey, read: Data): Data {
  for (const [id, list] of recordWrites) if (!list.some(isRecent)) recordWrites.delete(id);
  return withNewestRecords(layOver(writes.get(hashKey(key)), read)) as Data;
}

writeMemory.current = { noteWrite, newest };

const layOver = (list: Write[] = [], read: unknown) =>
  list.filter(isRecent).reduce((data, { before, after }) => catchUp(data, before, after), read);

const isDeleted = (item: unknown) =>
  recordWrites.get(asRecord(item).id)?.some((write) => write.after === null && isRecent(write));

export function findCopies(id: string, data: unknown): Members[] {
  if (typeof data !== 'object' || data === null) return [];
  const copy = asRecord(data);
  return copy.id === id ? [copy] : Object.values(data).flatMap((member) => findCopies(id, member));
}

/** Gives the same object where nothing in it has changed. */
export function withNewestRecords(data: unknown): unknown {
  if (recordWrites.size === 0 || typeof data !== 'object' || data === null) return data;
  if (Array.isArray(data)) {
    const items = data.filter((item) => !isDeleted(item)).map(withNewestRecords);
    return items.length === data.length && items.every((item, at) => item === data[at]) ? data : items;
  }
  const list = recordWrites.get(asRecord(data).id);
  const record = asRecord(list ? layOver(list, data) : data);
  const members = Object.entries(record).map(([name, member]) => [name, withNewestRecords(member)] as const);
  return members.every(([name, member]) => member === record[name]) ? record : Object.fromEntries(members);
}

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
    // How far a list is loaded is for who reads it to know.
    if (name === 'pageParams') continue;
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
