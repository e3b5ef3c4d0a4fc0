import { hasDistinctItems, idOf } from './mergeChange';
import { asRecord, isRecord } from './parse';

/**
 * Returns the parts of `value` that differ from `other`: { a: 1, b: 2 } compared with { a: 1, b: 3 } gives { b: 2 }.
 * The items of a list also keep the field that identifies them.
 */
export function onlyChanges(one: unknown, other: unknown, name?: string): unknown {
  if (isRecord(one) && isRecord(other)) {
    const changed = Object.entries(one).filter(([key, member]) => !Object.is(member, other[key]));
    return Object.fromEntries(changed.map(([key, member]) => [key, onlyChanges(member, other[key], key)]));
  }
  if (!Array.isArray(one) || !Array.isArray(other)) return one;
  // The pages of an infinite query have no ids, so they are matched by their position.
  if (name === 'pages') return one.map((page, at) => onlyChanges(page, other[at]));
  if (!hasDistinctItems(one) || !hasDistinctItems(other)) return one;

  const others = new Map(other.map((item) => [idOf(item), item]));
  return one.map((item) => {
    const counterpart = others.get(idOf(item));
    if (!isRecord(item) || !isRecord(counterpart)) return item;
    return { ...tokenOf(item), ...asRecord(onlyChanges(item, counterpart)) };
  });
}

const tokenOf = ({ id, key, name }: Record<string, unknown>) => (id ? { id } : key ? { key } : { name });
