import { getIntlLocale, UI_LOCALE_CODES, type UiLocale } from '../locales';

function sample(locale: UiLocale) {
  const tag = getIntlLocale(locale);
  return [
    tag,
    new Intl.RelativeTimeFormat(tag, { numeric: 'auto' }).format(0, 'day'),
    new Intl.RelativeTimeFormat(tag).format(-3, 'hour'),
    // Plural rules come last, as the formats above must work in an app that never uses them.
    [0, 1, 2, 5, 11, 21, 100].map((count) => new Intl.PluralRules(tag).select(count)),
  ];
}

test('a phone, whose Hermes lacks half of Intl, formats each language like a browser once it is loaded', () => {
  const locales = [...UI_LOCALE_CODES].reverse();
  const asBrowser = locales.map(sample);
  for (const lacking of ['PluralRules', 'RelativeTimeFormat', 'Locale', 'ListFormat']) {
    Reflect.deleteProperty(Intl, lacking);
  }

  const { addFormatsFor }: typeof import('./polyfills') = require('./polyfills');
  // Only the first language is added before anything was formatted.
  const asPhone = locales.map((locale) => {
    addFormatsFor(locale);
    return sample(locale);
  });

  expect(asPhone).toEqual(asBrowser);
  expect(Intl.RelativeTimeFormat).toHaveProperty('polyfilled', true);
});
