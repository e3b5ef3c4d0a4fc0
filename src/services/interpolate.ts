/**
 * Converts `value` between scales: with `from` [0, 10] and `to` [0, 100], 5 becomes 50. `from` must be in ascending
 * order.
 */
export function interpolate(from: number[], to: number[], value: number) {
  const index = Math.max(
    0,
    from.findLastIndex((start) => start <= value),
  );
  const [start = 0, end = start] = from.slice(index);
  const [low = 0, high = low] = to.slice(index);
  const share = end > start ? Math.max(0, value - start) / (end - start) : 0;
  return low + share * (high - low);
}
