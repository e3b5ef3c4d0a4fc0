const tags = ['en', 'hi-IN', 'ne-NP-u-nu-latn', 'bn-BD'];

const sample = () =>
  tags.map((tag) => [
    new Intl.RelativeTimeFormat(tag, { numeric: 'auto' }).format(-1, 'day'),
    new Intl.RelativeTimeFormat(tag).format(-3, 'hour'),
    // Last, as in the app, which may never ask for them itself.
    new Intl.PluralRules(tag).select(1),
    new Intl.PluralRules(tag).select(2),
  ]);

test('a phone, whose Hermes lacks half of Intl, formats like a browser', () => {
  const asBrowser = sample();
  for (const lacking of ['PluralRules', 'RelativeTimeFormat', 'Locale', 'ListFormat']) {
    Reflect.deleteProperty(Intl, lacking);
  }

  require('./polyfills');

  expect(sample()).toEqual(asBrowser);
  expect(Intl.RelativeTimeFormat).toHaveProperty('polyfilled', true);
});
