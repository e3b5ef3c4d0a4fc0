/**
 * Adds a question or an approval to those for which a run is waiting, in the order in which it asked. When the run is
 * joined again, it repeats them, so a repeated one replaces its earlier copy.
 */
export function withAsked<Id extends string, Asked extends { [Key in Id]: string }>(
  list: Asked[],
  asked: Asked,
  id: Id,
): Asked[] {
  const isSame = (one: Asked) => one[id] === asked[id];
  return list.some(isSame) ? list.map((one) => (isSame(one) ? asked : one)) : [...list, asked];
}
