import { idOf } from './mergeChange';
import { asRecord, isRecord } from './parse';

/** `one` without what is the same object or value in `other`. The items of a list keep what tells them apart. */
export function onlyChanges(one: unknown, other: unknown): unknown {
  if (isRecord(one) && isRecord(other)) {
    const changed = Object.entries(one).filter(([name, member]) => !Object.is(member, other[name]));
    return Object.fromEntries(changed.map(([name, member]) => [name, onlyChanges(member, other[name])]));
  }
  if (!Array.isArray(one) || !Array.isArray(other)) return one;

  const others = new Map(other.map((item) => [idOf(item), item]));
  return one.map((item, at) => {
    const id = idOf(item);
    // The pages of a list have no ids: each stands for its place.
    const counterpart = isRecord(id) ? other[at] : others.get(id);
    if (!isRecord(item) || !isRecord(counterpart)) return item;
    return { ...tokenOf(item), ...asRecord(onlyChanges(item, counterpart)) };
  });
}

const tokenOf = ({ id, key, name }: Record<string, unknown>) => (id ? { id } : key ? { key } : { name });
