/**
 * Returns the longest series of items that are already in the right order: [5, 1, 2, 3, 4] → [1, 2, 3, 4]. If `held` is
 * one of the items, the series contains it.
 */
export function longestRun<Item>(items: Item[], placeOf: (item: Item) => number, held?: Item): Item[] {
  const heldAt = held === undefined ? -1 : items.indexOf(held);
  /** For each item, the longest series that ends with it. */
  const runs: Item[][] = [];
  let longest: Item[] = [];
  for (const [at, item] of items.entries()) {
    const isBesideHeld =
      heldAt < 0 || at === heldAt || at < heldAt === placeOf(item) < placeOf(items[heldAt] as Item);
    if (!isBesideHeld) continue;
    let before: Item[] = [];
    for (const run of runs)
      if (run.length > before.length && placeOf(run.at(-1) as Item) < placeOf(item)) before = run;
    const run = [...before, item];
    runs.push(run);
    if (run.length > longest.length) longest = run;
  }
  return longest;
}
