/**
 * For a few seconds after a change, the service may still send the old data. So this remembers the app's own changes
 * and applies them. After a chat was renamed from A to B, a list that still says A shows B. If it says C, somebody else
 * has renamed the chat, and C stays.
 */

import { hashKey, type QueryKey } from '@tanstack/react-query';
import { hasDistinctItems, idOf, isSame } from './mergeChange';
import { onlyChanges } from './onlyChanges';
import { asRecord, isRecord } from './parse';
import { onUserChange, signedInUserId } from './session/userChange';
import { isRecent, writeMemory } from './writeMemory';

type Write = { before: unknown; after: unknown; at: number };
type Writes = Map<unknown, Write[]>;
type Members = Record<string, unknown>;

/** The app's own changes, by the hash of their query key. */
const queryWrites: Writes = new Map();
/**
 * Changes that the service has confirmed, by the id of their record. They apply to every query. `after` is null if the
 * record was deleted.
 */
const recordWrites: Writes = new Map();
onUserChange(() => {
  queryWrites.clear();
  recordWrites.clear();
});

function removeOldWrites() {
  for (const all of [queryWrites, recordWrites])
    for (const [key, list] of all) {
      const recent = list.filter(({ at }) => isRecent(at));
      if (recent.length === 0) all.delete(key);
      else if (recent.length < list.length) all.set(key, recent);
    }
}

/** Leaves out long writes, such as loaded messages. */
const isShort = (write: Write) => JSON.stringify(write).length < 20_000;

type ExportedWrites = {
  owner: string | null;
  writes: [unknown, Write[]][];
  recordWrites: [unknown, Write[]][];
};

function exportRecent(): ExportedWrites | undefined {
  removeOldWrites();
  if (queryWrites.size + recordWrites.size === 0) return;
  // An edited record may contain a whole chat, so this stores only what has changed.
  const withoutUnchanged = ({ before, after, at }: Write) => ({
    before: onlyChanges(before, after),
    after: onlyChanges(after, before),
    at,
  });
  const exportAll = (allWrites: Writes) =>
    [...allWrites].map(([key, list]): [unknown, Write[]] => [
      key,
      list.map(withoutUnchanged).filter(isShort),
    ]);
  return { owner: signedInUserId(), writes: exportAll(queryWrites), recordWrites: exportAll(recordWrites) };
}

/** Adds the writes that were stored before a reload or by another tab. */
function addEarlierWrites() {
  const earlier = writeMemory.writesToImport as ExportedWrites | undefined;
  if (!earlier || !signedInUserId()) return;
  writeMemory.writesToImport = undefined;
  if (earlier.owner !== signedInUserId()) return;
  const add = (all: Writes, others: [unknown, Write[]][]) => {
    for (const [key, list] of others)
      all.set(
        key,
        [...list, ...(all.get(key) ?? [])].sort((one, other) => one.at - other.at),
      );
  };
  add(queryWrites, earlier.writes);
  add(recordWrites, earlier.recordWrites);
}

/**
 * Notes that the app has just replaced a value. `queryClient` does this for the cache. Code that saves an uncached
 * record must call this itself.
 */
export function noteWrite(key: QueryKey, before: unknown, after: unknown) {
  if (before === undefined) return;
  removeOldWrites();

  const hash = hashKey(key);
  const earlier = queryWrites.get(hash) ?? [];
  // If the new value is the very object from before the last change, that change is being rolled back.
  const isRollback = isRecord(after) || Array.isArray(after) ? earlier.at(-1)?.before === after : false;
  queryWrites.set(hash, isRollback ? earlier.slice(0, -1) : [...earlier, { before, after, at: Date.now() }]);
}

/** Returns every copy of the record from before the app's recent changes. */
export function copiesBefore(id: string) {
  removeOldWrites();
  return findRecords(
    [...queryWrites.values()].flat().map(({ before }) => before),
    (record) => record.id === id,
  );
}

/**
 * Notes a change that the service has confirmed, and returns only this change. `copies` has each known copy of the
 * record, before and after the change, because lists may contain different ones. Null means a deleted record.
 */
export function noteRecordWrite(id: string, copies: Omit<Write, 'at'>[] | null): Writes {
  const at = Date.now();
  const now = (copies ?? [{ before: null, after: null }]).map((copy) => ({ ...copy, at }));
  recordWrites.set(id, [...(recordWrites.get(id) ?? []), ...now]);
  return new Map([[id, now]]);
}

/** Applies recent writes to loaded data where it still has the old value. Any other value is newer, and stays. */
export function newest<Data>(key: QueryKey, loaded: Data): Data {
  addEarlierWrites();
  removeOldWrites();
  return withNewestRecords(applyWrites(queryWrites.get(hashKey(key)), loaded)) as Data;
}

writeMemory.recentWrites = { noteWrite, newest, exportRecent };

const applyWrites = (list: Write[] = [], loaded: unknown) =>
  list.reduce((data, { before, after }) => applyChange(data, before, after), loaded);

const isDeleted = (item: unknown, changes: Writes) =>
  changes.get(asRecord(item).id)?.some(({ after }) => after === null);

/** Returns all records in `data` that match, but none within another match. */
export function findRecords(
  data: unknown,
  matches: (record: Members) => boolean,
  found: Members[] = [],
): Members[] {
  if (typeof data !== 'object' || data === null) return found;
  if (Array.isArray(data)) for (const item of data) findRecords(item, matches, found);
  else if (matches(data as Members)) found.push(data as Members);
  else for (const name in data) findRecords((data as Members)[name], matches, found);
  return found;
}

/** Applies confirmed changes to the records in `data`. Returns the same object if there are none. */
export function withNewestRecords(data: unknown, changes = recordWrites): unknown {
  if (changes.size === 0) return data;
  // Most cached data is long and contains none of these records.
  return findRecords(data, ({ id }) => changes.has(id)).length > 0 ? applyRecordWrites(data, changes) : data;
}

function applyRecordWrites(data: unknown, changes: Writes): unknown {
  if (typeof data !== 'object' || data === null) return data;
  if (Array.isArray(data)) {
    const items = data
      .filter((item) => !isDeleted(item, changes))
      .map((item) => applyRecordWrites(item, changes));
    return items.length === data.length && items.every((item, at) => item === data[at]) ? data : items;
  }
  const list = changes.get(asRecord(data).id);
  const record = asRecord(list ? applyWrites(list, data) : data);
  const members = Object.entries(record).map(
    ([name, member]) => [name, applyRecordWrites(member, changes)] as const,
  );
  if (members.every(([name, member]) => member === record[name])) return record;
  return withNewCounts(record, Object.fromEntries(members));
}

/** Fields that count the items of the lists in the same record. */
const COUNTS = ['total', 'matching'];

function withNewCounts(loaded: Members, shown: Members) {
  const sizeOf = (member: unknown) => (Array.isArray(member) ? member.length : 0);
  const addedCount = Object.keys(shown).reduce(
    (sum, name) => sum + sizeOf(shown[name]) - sizeOf(loaded[name]),
    0,
  );
  for (const name of addedCount ? COUNTS : []) {
    const count = loaded[name];
    // If the count differs, the change itself has already corrected it.
    if (typeof count === 'number' && shown[name] === count) shown[name] = count + addedCount;
  }
  return shown;
}

/**
 * Applies the change from `before` to `after` where `loaded` still has the old value: { a: 1, b: 2 } with the change
 * from { a: 1 } to { a: 3 } becomes { a: 3, b: 2 }. `name` is the field that contains it.
 */
export function applyChange(loaded: unknown, before: unknown, after: unknown, name?: string): unknown {
  // An edit copies only what it changes, so all other parts are still the same object.
  if (Object.is(before, after)) return loaded;
  if (isRecord(loaded) && isRecord(before) && isRecord(after)) return applyToMembers(loaded, before, after);
  if (Array.isArray(loaded) && Array.isArray(before) && Array.isArray(after))
    return (name === 'pages' ? applyToPages : applyToItems)(loaded, before, after);
  return isSame(loaded, before) ? after : loaded;
}

type Items = Map<unknown, unknown>;

function applyToMembers(loaded: Members, before: Members, after: Members) {
  const members = { ...loaded };
  for (const name of Object.keys({ ...before, ...after })) {
    // Which pages are loaded isn't part of the change.
    if (name === 'pageParams') continue;
    members[name] = applyChange(loaded[name], before[name], after[name], name);
    if (members[name] === undefined) delete members[name];
  }
  return withNewCounts(loaded, members);
}

/** The pages of an infinite query have no ids, only positions. */
const applyToPages = (loaded: unknown[], before: unknown[], after: unknown[]) =>
  loaded.map((page, at) =>
    at < Math.min(before.length, after.length) ? applyChange(page, before[at], after[at]) : page,
  );

/** Example: with the change from [A, B] to [B, C], the loaded list [A, B, D] becomes [B, C, D]. */
function applyToItems(loaded: unknown[], before: unknown[], after: unknown[]) {
  if (![loaded, before, after].every(hasDistinctItems)) return isSame(loaded, before) ? after : loaded;
  const [loadedItems, itemsBefore, itemsAfter] = [loaded, before, after].map(
    (list) => new Map(list.map((item) => [idOf(item), item])),
  ) as [Items, Items, Items];

  const changedItem = (id: unknown) =>
    itemsBefore.has(id) && itemsAfter.has(id)
      ? applyChange(loadedItems.get(id), itemsBefore.get(id), itemsAfter.get(id))
      : loadedItems.get(id);

  // If nobody else has added, removed or moved items, the list also gets the order of `after`.
  const isUnchangedByOthers = isSame(loaded.map(idOf), before.map(idOf));
  if (isUnchangedByOthers)
    return after.map((item) => (loadedItems.has(idOf(item)) ? changedItem(idOf(item)) : item));

  const items = loaded
    .map(idOf)
    .filter((id) => !itemsBefore.has(id) || itemsAfter.has(id))
    .map(changedItem);
  // New items go where the app itself has put them.
  for (const [at, item] of after.entries())
    if (!itemsBefore.has(idOf(item)) && !loadedItems.has(idOf(item))) items.splice(at, 0, item);
  return items;
}
