/**
 * Compares plural rules and relative times before and after the built-in formatters are removed.
 */
const tags = ['en', 'hi-IN', 'ne-NP-u-nu-latn', 'bn-BD'];

const sample = () =>
  tags.map((tag) => [
    new Intl.PluralRules(tag).select(1),
    new Intl.PluralRules(tag).select(2),
    new Intl.RelativeTimeFormat(tag, { numeric: 'auto' }).format(-1, 'day'),
    new Intl.RelativeTimeFormat(tag).format(-3, 'hour'),
  ]);

test('a phone without plural rules and relative times formats like a browser', () => {
  // Must be taken before the deletions below, while the built-in formatters still exist.
  const asBrowser = sample();
  // What Hermes lacks.
  Reflect.deleteProperty(Intl, 'PluralRules');
  Reflect.deleteProperty(Intl, 'RelativeTimeFormat');

  require('./polyfills');

  expect(sample()).toEqual(asBrowser);
  // Without this, built-in formatters left in place would pass too.
  expect(Intl.RelativeTimeFormat).toHaveProperty('polyfilled', true);
});
