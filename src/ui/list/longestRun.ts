/**
 * Returns the longest series of items in the right order: [5, 1, 2, 3, 4] → [1, 2, 3, 4]. It contains `held`, if that
 * is an item.
 */
export function longestRun<Item>(items: Item[], positionOf: (item: Item) => number, held?: Item): Item[] {
  const heldAt = held === undefined ? -1 : items.indexOf(held);
  /** For each item, the longest series that ends with it. */
  const runs: Item[][] = [];
  let longest: Item[] = [];
  for (const [at, item] of items.entries()) {
    const fitsHeldItem =
      heldAt < 0 || at === heldAt || at < heldAt === positionOf(item) < positionOf(items[heldAt] as Item);
    if (!fitsHeldItem) continue;
    let longestBefore: Item[] = [];
    for (const run of runs)
      if (run.length > longestBefore.length && positionOf(run.at(-1) as Item) < positionOf(item))
        longestBefore = run;
    const run = [...longestBefore, item];
    runs.push(run);
    if (run.length > longest.length) longest = run;
  }
  return longest;
}
