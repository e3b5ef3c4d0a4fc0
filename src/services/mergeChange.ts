import { asRecord, isRecord } from './parse';

export const isSame = (a: unknown, b: unknown) => Object.is(a, b) || JSON.stringify(a) === JSON.stringify(b);

/**
 * `mine`, changed from `before`, over what others have made of it by `now`. In a record each member counts
 * for itself, and in a list each item: [a, b] changed to [a, c] gives [c, d] where others have made [b, d]
 * of it. Records in a list are told apart by their `id` or `key`. Where two have changed the same value, mine stays.
 */
export function mergeChange<Value>(mine: Value, before: Value, now: Value): Value {
  if (isSame(mine, before)) return now;
  if (isSame(now, before)) return mine;
  // A member that is cleared with its last entry counts as empty.
  const versions: unknown[] = [mine, before, now].filter((value) => value !== undefined);
  if (versions.every(isRecord)) return mergeMembers(asRecord(mine), asRecord(before), asRecord(now)) as Value;
  if (versions.every(Array.isArray)) return mergeItems(asList(mine), asList(before), asList(now)) as Value;
  return mine;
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

function mergeItems(mine: unknown[], before: unknown[], now: unknown[]) {
  function idOf(item: unknown) {
    const { id, key = item } = asRecord(item);
    return id ?? key;
  }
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
