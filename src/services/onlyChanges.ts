import { hasDistinctItems, idOf } from './mergeChange';
import { asRecord, isRecord } from './parse';

/**
 * Returns the parts of `value` that differ from `other`, so that a change takes up little space: { a: 1, b: 2 }
 * compared with { a: 1, b: 3 } gives { b: 2 }. The items of a list also keep the field that identifies them.
 */
export function onlyChanges(value: unknown, other: unknown, name?: string): unknown {
  if (isRecord(value) && isRecord(other)) {
    const changed = Object.entries(value).filter(([key, member]) => !Object.is(member, other[key]));
    return Object.fromEntries(changed.map(([key, member]) => [key, onlyChanges(member, other[key], key)]));
  }
  if (!Array.isArray(value) || !Array.isArray(other)) return value;
  // The pages of an infinite query have no ids, only positions.
  if (name === 'pages') return value.map((page, at) => onlyChanges(page, other[at]));
  if (!hasDistinctItems(value) || !hasDistinctItems(other)) return value;

  const counterparts = new Map(other.map((item) => [idOf(item), item]));
  return value.map((item) => {
    const counterpart = counterparts.get(idOf(item));
    if (!isRecord(item) || !isRecord(counterpart)) return item;
    return { ...idFieldOf(item), ...asRecord(onlyChanges(item, counterpart)) };
  });
}

const idFieldOf = ({ id, key, name }: Record<string, unknown>) => (id ? { id } : key ? { key } : { name });
