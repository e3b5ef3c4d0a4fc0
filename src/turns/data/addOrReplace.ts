/**
 * Adds a question or an approval request to those that a run is waiting for. After a reconnect, the run repeats them,
 * so the new one replaces its copy with the same `idField`.
 */
export function addOrReplace<Id extends string, Item extends { [Key in Id]: string }>(
  list: Item[],
  item: Item,
  idField: Id,
): Item[] {
  const isCopy = (one: Item) => one[idField] === item[idField];
  return list.some(isCopy) ? list.map((one) => (isCopy(one) ? item : one)) : [...list, item];
}
