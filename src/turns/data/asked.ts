/**
 * All that a run waits for at once, in the order in which it has asked. It asks again whoever joins it; only an answer
 * or its end takes something off.
 */
export function withAsked<Id extends string, Asked extends { [Key in Id]: string }>(
  list: Asked[],
  asked: Asked,
  id: Id,
): Asked[] {
  const isSame = (one: Asked) => one[id] === asked[id];
  return list.some(isSame) ? list.map((one) => (isSame(one) ? asked : one)) : [...list, asked];
}
