import { hashKey, type QueryKey } from '@tanstack/react-query';
import { idOf, isSame, isToldApart } from './mergeChange';
import { onlyChanges } from './onlyChanges';
import { asRecord, isRecord } from './parse';
import { onUserChange, signedInUserId } from './session/userChange';
import { isRecent, writeMemory } from './writeMemory';

/** What stood there before a change, and what stands there now. */
type Write = { before: unknown; after: unknown; at: number };
type Writes = Map<unknown, Write[]>;

const writes: Writes = new Map();
/** By a record's id, wherever it is listed. Of a deleted one nothing stands there now. */
const recordWrites: Writes = new Map();
onUserChange(() => {
  writes.clear();
  recordWrites.clear();
});

function forgetOld() {
  for (const all of [writes, recordWrites])
    for (const [key, list] of all) {
      const recent = list.filter(({ at }) => isRecent(at));
      if (recent.length === 0) all.delete(key);
      else if (recent.length < list.length) all.set(key, recent);
    }
}

/** The device has little room, and the parts of a chat that were just read are no change of the user's. */
const isShort = (write: Write) => JSON.stringify(write).length < 20_000;

type PassedOn = { owner: string | null; writes: [unknown, Write[]][]; recordWrites: [unknown, Write[]][] };

function passOn(): PassedOn | undefined {
  forgetOld();
  if (writes.size + recordWrites.size === 0) return;
  // A whole chat may hang on what was edited.
  const slim = ({ before, after, at }: Write) => ({
    before: onlyChanges(before, after),
    after: onlyChanges(after, before),
    at,
  });
  const all = (of: Writes) =>
    [...of].map(([key, list]): [unknown, Write[]] => [key, list.map(slim).filter(isShort)]);
  return { owner: signedInUserId(), writes: all(writes), recordWrites: all(recordWrites) };
}

/** Once it is known who is there. */
function takeOver() {
  const left = writeMemory.left as PassedOn | undefined;
  if (!left || !signedInUserId()) return;
  writeMemory.left = undefined;
  if (left.owner !== signedInUserId()) return;
  const add = (all: Writes, others: [unknown, Write[]][]) => {
    for (const [key, list] of others)
      all.set(
        key,
        [...list, ...(all.get(key) ?? [])].sort((one, other) => one.at - other.at),
      );
  };
  add(writes, left.writes);
  add(recordWrites, left.recordWrites);
}

/**
 * Notes what the app has just put in the place of something else. `queryClient` does so for all that is cached; whoever
 * reads a record before saving it, and caches nothing, does it itself.
 */
export function noteWrite(key: QueryKey, before: unknown, after: unknown) {
  if (before === undefined) return;
  forgetOld();

  const hash = hashKey(key);
  const earlier = writes.get(hash) ?? [];
  // The very object that stood there before: the service has refused the change, and it is taken back.
  const isWayBack = isRecord(after) || Array.isArray(after) ? earlier.at(-1)?.before === after : false;
  writes.set(hash, isWayBack ? earlier.slice(0, -1) : [...earlier, { before, after, at: Date.now() }]);
}

/** The record as it stood in what the app has just changed. */
export function copiesBefore(id: string) {
  forgetOld();
  return findRecords(
    [...writes.values()].flat().map(({ before }) => before),
    (record) => record.id === id,
  );
}

/**
 * Notes what the service has confirmed of a record, for all lists that hold it: what becomes of each copy that was read
 * before. Null: it was deleted. Gives it as what `withNewestRecords` lays over a copy.
 */
export function noteRecordWrite(id: string, copies: Omit<Write, 'at'>[] | null): Writes {
  const at = Date.now();
  const now = (copies ?? [{ before: null, after: null }]).map((copy) => ({ ...copy, at }));
  recordWrites.set(id, [...(recordWrites.get(id) ?? []), ...now]);
  return new Map([[id, now]]);
}

/**
 * What has just been written is newer than what is read: wherever `read` holds what stood there before, it gets what
 * stands there now. Anything else in it is somebody's newer change, and stays.
 */
export function newest<Data>(key: QueryKey, read: Data): Data {
  takeOver();
  forgetOld();
  return withNewestRecords(layOver(writes.get(hashKey(key)), read)) as Data;
}

writeMemory.current = { noteWrite, newest, passOn };

const layOver = (list: Write[] = [], read: unknown) =>
  list.reduce((data, { before, after }) => catchUp(data, before, after), read);

const isDeleted = (item: unknown, changes: Writes) =>
  changes.get(asRecord(item).id)?.some(({ after }) => after === null);

/** It goes through all that is cached, and so makes no lists on its way. */
export function findRecords(
  data: unknown,
  isMeant: (record: Members) => boolean,
  found: Members[] = [],
): Members[] {
  if (typeof data !== 'object' || data === null) return found;
  if (Array.isArray(data)) for (const item of data) findRecords(item, isMeant, found);
  else if (isMeant(data as Members)) found.push(data as Members);
  else for (const name in data) findRecords((data as Members)[name], isMeant, found);
  return found;
}

/** Gives the same object where nothing in it has changed. */
export function withNewestRecords(data: unknown, changes = recordWrites): unknown {
  if (changes.size === 0) return data;
  // Most of what is cached holds none of them, and may be long.
  return findRecords(data, ({ id }) => changes.has(id)).length > 0 ? layRecordsOver(data, changes) : data;
}

function layRecordsOver(data: unknown, changes: Writes): unknown {
  if (typeof data !== 'object' || data === null) return data;
  if (Array.isArray(data)) {
    const items = data
      .filter((item) => !isDeleted(item, changes))
      .map((item) => layRecordsOver(item, changes));
    return items.length === data.length && items.every((item, at) => item === data[at]) ? data : items;
  }
  const list = changes.get(asRecord(data).id);
  const record = asRecord(list ? layOver(list, data) : data);
  const members = Object.entries(record).map(
    ([name, member]) => [name, layRecordsOver(member, changes)] as const,
  );
  if (members.every(([name, member]) => member === record[name])) return record;
  return recounted(record, Object.fromEntries(members));
}

/** What the service counts beside a list grows and shrinks with it. */
const COUNTS = ['total', 'matching'];

function recounted(read: Members, shown: Members) {
  const sizeOf = (member: unknown) => (Array.isArray(member) ? member.length : 0);
  const grown = Object.keys(shown).reduce((sum, name) => sum + sizeOf(shown[name]) - sizeOf(read[name]), 0);
  for (const name of grown ? COUNTS : []) {
    const count = read[name];
    if (typeof count === 'number' && shown[name] === count) shown[name] = count + grown;
  }
  return shown;
}

/** `read`, with what stands in `after` wherever it holds what stood in `before`. `name` is that of the member. */
export function catchUp(read: unknown, before: unknown, after: unknown, name?: string): unknown {
  // What an edit hasn't touched is the same object still.
  if (Object.is(before, after)) return read;
  if (isRecord(read) && isRecord(before) && isRecord(after)) return catchUpMembers(read, before, after);
  if (Array.isArray(read) && Array.isArray(before) && Array.isArray(after))
    return (name === 'pages' ? catchUpPages : catchUpItems)(read, before, after);
  return isSame(read, before) ? after : read;
}

type Members = Record<string, unknown>;
type Items = Map<unknown, unknown>;

function catchUpMembers(read: Members, before: Members, after: Members) {
  const members = { ...read };
  for (const name of Object.keys({ ...before, ...after })) {
    // How far a list is loaded is for who reads it to know.
    if (name === 'pageParams') continue;
    members[name] = catchUp(read[name], before[name], after[name], name);
    if (members[name] === undefined) delete members[name];
  }
  return recounted(read, members);
}

/** They have no ids: each stands for its place. */
const catchUpPages = (read: unknown[], before: unknown[], after: unknown[]) =>
  read.map((page, at) =>
    at < Math.min(before.length, after.length) ? catchUp(page, before[at], after[at]) : page,
  );

function catchUpItems(read: unknown[], before: unknown[], after: unknown[]) {
  if (![read, before, after].every(isToldApart)) return isSame(read, before) ? after : read;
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
