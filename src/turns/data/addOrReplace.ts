/**
 * Adds a question or an approval request to the list of those that a run is waiting for. After a reconnect, the run
 * sends them again: then the new one replaces its earlier copy. `idField` is the name of the field by which copies are
 * recognised.
 */
export function addOrReplace<Id extends string, Item extends { [Key in Id]: string }>(
  list: Item[],
  item: Item,
  idField: Id,
): Item[] {
  const isCopy = (one: Item) => one[idField] === item[idField];
  return list.some(isCopy) ? list.map((one) => (isCopy(one) ? item : one)) : [...list, item];
}
