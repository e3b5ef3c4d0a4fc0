import { hashKey, type QueryKey } from '@tanstack/react-query';
import { asRecord, isRecord } from './parse';

/** Compares by content. The order of the fields doesn't matter. */
export const isSame = (a: unknown, b: unknown) => Object.is(a, b) || contentOf(a) === contentOf(b);

const contentOf = (value: unknown) => hashKey(value as QueryKey);

/**
 * A three-way merge of my change (`before` to `mine`) with the changes of others (`before` to `now`), field by field
 * and item by item: if I change [a, b] to [a, c] and others change it to [b, d], the result is [c, d]. Items are
 * recognised by their `id`, `key` or `name`. If both sides have changed the same value, mine wins.
 */
export function mergeChange<Value>(mine: Value, before: Value, now: Value): Value {
  if (isSame(mine, before) || isSame(mine, now)) return now;
  if (isSame(now, before)) return mine;
  // A missing value counts as empty, because some fields disappear with their last entry.
  const versions: unknown[] = [mine, before, now].filter((value) => value !== undefined);
  const areRecords = versions.every(isRecord);
  if (!areRecords && !versions.every(Array.isArray)) return mine;
  const merged = areRecords
    ? mergeMembers(asRecord(mine), asRecord(before), asRecord(now))
    : mergeItems(asList(mine), asList(before), asList(now));
  // A value that I have removed stays removed, unless others have added something to it.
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

export function idOf(item: unknown) {
  const { id, key, name } = asRecord(item);
  return id || key || name || item;
}

/** Whether the items can be told apart by `idOf`. If not, only whole lists can be compared. */
export function hasDistinctItems(list: unknown[]) {
  const ids = new Set(list.map(idOf));
  return ids.size === list.length && ![...ids].some(isRecord);
}

function mergeItems(mine: unknown[], before: unknown[], now: unknown[]) {
  const findIn = (list: unknown[], item: unknown) => list.find((other) => isSame(idOf(other), idOf(item)));
  const myItems = mine.flatMap((item) => {
    const [earlier, current] = [findIn(before, item), findIn(now, item)];
    if (earlier === undefined) return [item];
    // An item that others have deleted stays only if I have changed it.
    if (current === undefined) return isSame(item, earlier) ? [] : [item];
    return [mergeChange(item, earlier, current)];
  });
  return [...myItems, ...now.filter((item) => !findIn(before, item) && !findIn(mine, item))];
}
