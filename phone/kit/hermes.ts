/** What TypeScript's types allow, but Hermes lacks, the JavaScript engine of the phones. */
const MISSING_IN_HERMES: [owner: object, names: string[]][] = [
  [globalThis, ['Iterator', 'crypto']],
  [Array, ['fromAsync']],
  [Array.prototype, ['toSorted']],
  [Object.getPrototypeOf(Uint8Array.prototype), ['toSorted']],
  [Object, ['groupBy']],
  [Map, ['groupBy']],
  [Promise, ['withResolvers', 'try']],
  [RegExp, ['escape']],
  [RegExp.prototype, ['unicodeSets']],
  [Intl, ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'DisplayNames', 'Segmenter', 'Locale']],
  [
    // The prototype of all iterators, with methods such as `filter` in `map.values().filter(…)`.
    Object.getPrototypeOf(Object.getPrototypeOf([].values())),
    ['drop', 'every', 'filter', 'find', 'flatMap', 'forEach', 'map', 'reduce', 'some', 'take', 'toArray'],
  ],
];

/**
 * Missing flags pass, while `new RegExp('a', 'gv')` throws.
 */
function throwForFlagV([, flags]: unknown[]) {
  if (typeof flags === 'string' && flags.includes('v'))
    throw new SyntaxError('Invalid RegExp: Invalid flags');
}

export function removeWhatHermesLacks() {
  // `Reflect.deleteProperty` returns false instead of throwing, so a name that can't be deleted is
  // skipped silently.
  for (const [owner, names] of MISSING_IN_HERMES)
    for (const name of names) Reflect.deleteProperty(owner, name);
  // Property reads still reach the real class, so `instanceof` keeps working. Regex literals don't
  // call the constructor, so their flags aren't checked.
  globalThis.RegExp = new Proxy(RegExp, {
    construct(RealRegExp, values, newTarget) {
      throwForFlagV(values);
      // By now, `RegExp` is this proxy. A plain `new RegExp(…)` therefore gets the real class as
      // its target, while a subclass stays the target, so that its instances keep their own
      // prototype.
      return Reflect.construct(RealRegExp, values, newTarget === RegExp ? RealRegExp : newTarget);
    },
    apply(RealRegExp, self, values) {
      throwForFlagV(values);
      return Reflect.apply(RealRegExp, self, values);
    },
  });
}
