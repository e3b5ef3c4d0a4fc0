/**
 * Decides which modules of the browser app go into which script. A "part" is a module that is loaded with `import()`,
 * such as a screen. Modules that the same parts need share a script, so that each part downloads little that it doesn't
 * need.
 * `modules` is a Map of `{ size, imports, lazyImports }` by id.
 */

/** What one more request costs, as the number of bytes that would take equally long. */
const REQUEST_COST = 6000;
/** How many bytes a part may download without needing them, to save requests: 8,000 and 5 % of what it needs. */
const allowedWaste = (need) => 8000 + need * 0.05;

/**
 * Plans the scripts. Most starts of the app load all parts in `together`, so these share few scripts: one with modules
 * that only they need, and one with those that others need as well. Modules that a part in `apart` needs too are in
 * further scripts.
 */
function planScripts(modules, entry, { together = [], apart = [] } = {}) {
  const needs = findNeeds(modules, entry);
  const common = new Set(together.flatMap((part) => [...(needs.get(part) ?? [])]));
  for (const part of together) if (needs.has(part)) needs.set(part, common);
  const first = [...needs.get(entry)];
  needs.delete(entry);

  const neededBy = new Map();
  for (const [part, needed] of needs) {
    for (const id of needed) neededBy.set(id, [...(neededBy.get(id) ?? []), part]);
  }
  const scripts = new Map();
  for (const [id, parts] of neededBy) {
    const key = parts.join();
    if (!scripts.has(key)) scripts.set(key, { parts: new Set(parts), modules: [], size: 0 });
    scripts.get(key).modules.push(id);
    scripts.get(key).size += modules.get(id).size;
  }
  const all = [...scripts.values()];
  const isShared = ({ parts }) =>
    together.some((part) => parts.has(part)) &&
    parts.size > together.length &&
    !apart.some((part) => parts.has(part));
  const shared = all.filter(isShared);
  const others = joinSmallOnes(
    all.filter((script) => !isShared(script)),
    apart,
  );
  return { first, later: [...joinAll(shared), ...others] };
}

const joinAll = (scripts) =>
  scripts.length === 0
    ? []
    : [
        {
          parts: new Set(scripts.flatMap(({ parts }) => [...parts])),
          modules: scripts.flatMap(({ modules }) => modules),
          size: scripts.reduce((sum, { size }) => sum + size, 0),
        },
      ];

/** Returns the modules that the entry and each part need, without those that are always loaded before. */
function findNeeds(modules, entry) {
  const reach = new Map();
  const alreadyLoaded = new Map([[entry, new Set()]]);

  // Checks a part again when it can also be reached with fewer modules loaded before it.
  const waiting = new Set([entry]);
  for (const part of waiting) {
    waiting.delete(part);
    if (!reach.has(part)) reach.set(part, reachFrom(modules, part));
    const loaded = new Set([...alreadyLoaded.get(part), ...reach.get(part)]);
    const newModules = [...reach.get(part)].filter((id) => !alreadyLoaded.get(part).has(id));

    for (const next of new Set(newModules.flatMap((id) => modules.get(id).lazyImports))) {
      const known = alreadyLoaded.get(next);
      const common = known ? new Set([...known].filter((id) => loaded.has(id))) : loaded;
      if (common.size === known?.size) continue;
      alreadyLoaded.set(next, common);
      waiting.add(next);
    }
  }
  return new Map(
    [...reach].map(([part, ids]) => [part, [...ids].filter((id) => !alreadyLoaded.get(part).has(id))]),
  );
}

function reachFrom(modules, start) {
  const reached = new Set([start]);
  for (const id of reached) for (const imported of modules.get(id).imports) reached.add(imported);
  return reached;
}

/**
 * Merges small scripts, beginning with the smallest, to save requests. No part may download more unneeded bytes than
 * `allowedWaste`, and those in `wasteless` none.
 */
function joinSmallOnes(scripts, wasteless) {
  const need = new Map();
  for (const { parts, size } of scripts)
    for (const part of parts) need.set(part, (need.get(part) ?? 0) + size);
  const wasteLeft = new Map(
    [...need].map(([part, size]) => [part, wasteless.includes(part) ? 0 : allowedWaste(size)]),
  );

  const onlyIn = (one, other) => [...one.parts].filter((part) => !other.parts.has(part));
  /** Returns how many unneeded bytes each part would download if both scripts were merged. */
  const wasteOf = (a, b) => [
    ...onlyIn(a, b).map((part) => [part, b.size]),
    ...onlyIn(b, a).map((part) => [part, a.size]),
  ];
  const savingOf = (a, b) => {
    const waste = wasteOf(a, b);
    if (waste.some(([part, size]) => size > wasteLeft.get(part))) return 0;
    const savedRequests = (a.parts.size + b.parts.size - waste.length) / 2;
    return savedRequests * REQUEST_COST - waste.reduce((sum, [, size]) => sum + size, 0);
  };

  const remaining = new Set(scripts);
  for (const small of scripts.toSorted((a, b) => a.size - b.size)) {
    remaining.delete(small);
    let best = { saving: 0 };
    for (const other of remaining) {
      const saving = savingOf(small, other);
      if (saving > best.saving) best = { saving, other };
    }
    const { other } = best;
    if (!other) {
      remaining.add(small);
      continue;
    }
    for (const [part, size] of wasteOf(small, other)) wasteLeft.set(part, wasteLeft.get(part) - size);
    other.parts = new Set([...other.parts, ...small.parts]);
    other.modules.push(...small.modules);
    other.size += small.size;
  }
  return [...remaining];
}

module.exports = { planScripts };
