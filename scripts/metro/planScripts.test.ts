/*
 * Checks planned scripts on small graphs of modules, first on fixed examples and then on random
 * apps whose parts load in random order. A module's id is its index in the array, and module 0 is
 * the entry. `plan` fills in what a module leaves out, and `fetchedFor` lists the scripts that a
 * part downloads.
 */
import fc from 'fast-check';
import { planScripts } from './planScripts';

type Module = { size: number; imports: number[]; lazyImports: number[] };
type Plan = { first: number[]; later: { parts: Set<number>; modules: number[] }[] };

const plan = (modules: Partial<Module>[]): Plan =>
  planScripts(
    new Map(modules.map((module, id) => [id, { size: 100, imports: [], lazyImports: [], ...module }])),
    0,
  );
const fetchedFor = ({ later }: Plan, part: number) =>
  later.filter(({ parts }) => parts.has(part)).map(({ modules }) => modules.toSorted());

test('a small part doesn’t load code that only large ones need, and tiny modules are merged into other scripts', () => {
  const [form, chat, canvas, engine, crumb] = [1, 2, 3, 4, 5];
  const planned = plan([
    { lazyImports: [form, chat, canvas] },
    { size: 20_000, imports: [crumb] },
    { size: 200_000, imports: [engine, crumb] },
    { size: 200_000, imports: [engine] },
    { size: 700_000 },
    {},
  ]);
  // The form needs 20,100 bytes, so it may waste 9,005 (8,000 and 5 %), far less than the chat's
  // 200,000.
  expect(fetchedFor(planned, form).flat().toSorted()).toEqual([form, crumb]);
  expect(fetchedFor(planned, canvas).flat()).not.toContain(chat);

  // Merging costs each part 100 unneeded bytes but saves a request worth 6,000, so all three
  // modules end up in one script.
  const crumbs = plan([{ lazyImports: [1, 2] }, { imports: [3] }, { imports: [3] }, {}]);
  expect(fetchedFor(crumbs, 1)).toEqual([[1, 2, 3]]);
});

test('in whatever order parts are loaded, each has all its modules when it runs, and none is loaded twice', () => {
  const COUNT = 14;
  const ids = fc.uniqueArray(fc.nat(COUNT - 1), { maxLength: 2 });
  const module = fc.record({ size: fc.constantFrom(100, 5000, 90_000), imports: ids, lazyImports: ids });
  const app = fc.array(module, { minLength: COUNT, maxLength: COUNT });

  fc.assert(
    fc.property(app, fc.array(fc.nat(), { minLength: 8 }), (modules, choices) => {
      const planned = plan(modules);
      const placed = [...planned.first, ...planned.later.flatMap((script) => script.modules)];
      expect(new Set(placed).size).toBe(placed.length);

      const fetched = new Set(planned.first);
      const running = new Set([0]);
      for (const choice of choices) {
        // The set grows while it is iterated, so this also follows the imports of imports.
        for (const id of running) for (const imported of modules[id]?.imports ?? []) running.add(imported);
        expect([...running].filter((id) => !fetched.has(id))).toEqual([]);

        const offered = [...running].flatMap((id) => modules[id]?.lazyImports ?? []);
        // If nothing is offered, the index is NaN and the entry is chosen, which fetches nothing
        // new.
        const part = offered[choice % offered.length] ?? 0;
        for (const id of fetchedFor(planned, part).flat()) fetched.add(id);
        running.add(part);
      }
    }),
    { numRuns: 1000 },
  );
});
