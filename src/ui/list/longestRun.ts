/** The most items that stand in the order of their places already; `held`, if it is one of them, is always there. */
export function longestRun<Item>(items: Item[], placeOf: (item: Item) => number, held?: Item): Item[] {
  const heldAt = held === undefined ? -1 : items.indexOf(held);
  /** For each item, the longest run that ends with it. */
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
