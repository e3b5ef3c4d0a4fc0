/**
 * Adds a question or an approval request to the list of those that a run is waiting for. After a reconnect, the run
 * sends them again: then the new one replaces its earlier copy. `idField` is the name of the field by which copies are
 * recognised.
 */
export function withAsked<Id extends string, Asked extends { [Key in Id]: string }>(
  list: Asked[],
  asked: Asked,
  id: Id,
): Asked[] {
  const isSame = (one: Asked) => one[id] === asked[id];
  return list.some(isSame) ? list.map((one) => (isSame(one) ? asked : one)) : [...list, asked];
}
