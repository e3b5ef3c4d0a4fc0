import { hashKey, type QueryKey } from '@tanstack/react-query';
import { asRecord, isRecord } from './parse';

/** Whatever the order of the fields: each writer has its own. */
export const isSame = (a: unknown, b: unknown) => Object.is(a, b) || contentOf(a) === contentOf(b);

const contentOf = (value: unknown) => hashKey(value as QueryKey);

/**
 * `mine`, changed from `before`, over what others have made of it by `now`. In a record each member counts
 * for itself, and in a list each item: [a, b] changed to [a, c] gives [c, d] where others have made [b, d]
 * of it. Records in a list are told apart by their `id`, `key` or `name`. Where two have changed the same value, mine
 * stays.
 */
export function mergeChange<Value>(mine: Value, before: Value, now: Value): Value {
  if (isSame(mine, before) || isSame(mine, now)) return now;
  if (isSame(now, before)) return mine;
  // A member that is cleared with its last entry counts as empty.
  const versions: unknown[] = [mine, before, now].filter((value) => value !== undefined);
  const isOfRecords = versions.every(isRecord);
  if (!isOfRecords && !versions.every(Array.isArray)) return mine;
  const merged = isOfRecords
    ? mergeMembers(asRecord(mine), asRecord(before), asRecord(now))
    : mergeItems(asList(mine), asList(before), asList(now));
  // What I have cleared stays so, unless others have put something new into it.
  return mine === undefined && Object.keys(merged).length === 0 ? mine : (merged as Value);
}

const asList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

type Members = Record<string, unknown>;

function mergeMembers(mine: Members, before: Members, now: Members) {
  const merged = { ...now };
  for (const key of Object.keys({ ...before, ...mine })) {
    merged[key] = mergeChange(mine[key], before[key], now[key]);
    if (merged[key] === undefined) delete merged[key];
  }
  return merged;
}

/** What tells an item of a list from the others. */
export function idOf(item: unknown) {
  const { id, key, name } = asRecord(item);
  return id || key || name || item;
}

/** Otherwise a list counts as a whole. */
export function isToldApart(list: unknown[]) {
  const ids = new Set(list.map(idOf));
  return ids.size === list.length && ![...ids].some(isRecord);
}

function mergeItems(mine: unknown[], before: unknown[], now: unknown[]) {
  const findIn = (list: unknown[], item: unknown) => list.find((other) => isSame(idOf(other), idOf(item)));
  const kept = mine.flatMap((item) => {
    const [earlier, current] = [findIn(before, item), findIn(now, item)];
    if (earlier === undefined) return [item];
    // What others have deleted stays only if it was changed here.
    if (current === undefined) return isSame(item, earlier) ? [] : [item];
    return [mergeChange(item, earlier, current)];
  });
  return [...kept, ...now.filter((item) => !findIn(before, item) && !findIn(mine, item))];
}
