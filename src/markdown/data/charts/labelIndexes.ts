/** Returns the indexes of at most `most` labels: the first, the last, and others at even distances. */
export function labelIndexes(count: number, most: number): number[] {
  if (count <= most) return Array.from({ length: count }, (_, index) => index);
  if (most <= 1) return [0];
  const shown = Array.from({ length: most }, (_, index) => Math.round((index * (count - 1)) / (most - 1)));
  return [...new Set(shown)];
}
