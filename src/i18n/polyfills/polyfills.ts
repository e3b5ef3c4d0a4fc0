/** Adds what Hermes, the JavaScript engine on phones, lacks: plural rules and relative times ("3 days ago"). */

import type { UiLocale } from '../locales';

/** Each file adds its data to the polyfill when it is loaded. */
const LOCALE_DATA: Record<UiLocale, () => unknown> = {
  en: () => [
    require('@formatjs/intl-pluralrules/locale-data/en.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/en.js'),
  ],
  'zh-CN': () => [
    require('@formatjs/intl-pluralrules/locale-data/zh.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/zh.js'),
    alias('zh-CN', 'zh'),
  ],
  hi: () => [
    require('@formatjs/intl-pluralrules/locale-data/hi.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/hi.js'),
  ],
  es: () => [
    require('@formatjs/intl-pluralrules/locale-data/es.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/es.js'),
  ],
  ar: () => [
    require('@formatjs/intl-pluralrules/locale-data/ar.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ar-AE.js'),
    alias('ar-AE', 'ar'),
  ],
  fr: () => [
    require('@formatjs/intl-pluralrules/locale-data/fr.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/fr.js'),
  ],
  bn: () => [
    require('@formatjs/intl-pluralrules/locale-data/bn.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/bn.js'),
  ],
  'pt-BR': () => [
    require('@formatjs/intl-pluralrules/locale-data/pt.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/pt.js'),
  ],
  ru: () => [
    require('@formatjs/intl-pluralrules/locale-data/ru.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ru.js'),
  ],
  id: () => [
    require('@formatjs/intl-pluralrules/locale-data/id.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/id.js'),
  ],
  ur: () => [
    require('@formatjs/intl-pluralrules/locale-data/ur.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ur.js'),
  ],
  de: () => [
    require('@formatjs/intl-pluralrules/locale-data/de.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/de.js'),
  ],
  ja: () => [
    require('@formatjs/intl-pluralrules/locale-data/ja.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ja.js'),
  ],
  pcm: () => [require('@formatjs/intl-relativetimeformat/locale-data/en-NG.js'), alias('en-NG', 'en')],
  ne: () => [
    require('@formatjs/intl-pluralrules/locale-data/ne.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ne.js'),
  ],
  ms: () => [
    require('@formatjs/intl-pluralrules/locale-data/ms.js'),
    require('@formatjs/intl-relativetimeformat/locale-data/ms.js'),
  ],
};

type Polyfill = {
  localeData?: Record<string, unknown>;
  __addLocaleData?: (entry: { locale: string; data: unknown }) => void;
};

/**
 * Makes the data of "ar" available for "ar-AE". The polyfills can find it by themselves only with `Intl.Locale`, which
 * Hermes also lacks.
 */
function alias(tag: string, language: string) {
  for (const formatter of [Intl.PluralRules, Intl.RelativeTimeFormat] as Polyfill[]) {
    const data = formatter.localeData?.[tag] ?? formatter.localeData?.[language];
    formatter.__addLocaleData?.({ locale: tag, data });
  }
}

const missingFormatters = (['PluralRules', 'RelativeTimeFormat'] as const).filter((name) => !(name in Intl));
const languages = new Set<UiLocale>(['en']);
let isInstalled = false;

function install() {
  isInstalled = true;
  // The polyfills replace the getters. `RelativeTimeFormat` needs `PluralRules`.
  if (missingFormatters.includes('PluralRules')) require('@formatjs/intl-pluralrules/polyfill-force.js');
  if (missingFormatters.includes('RelativeTimeFormat'))
    require('@formatjs/intl-relativetimeformat/polyfill-force.js');
  for (const locale of languages) LOCALE_DATA[locale]();
}

// Installs the polyfills when one of them is first used, so that they don't slow down the start.
for (const name of missingFormatters) {
  Object.defineProperty(Intl, name, {
    configurable: true,
    get() {
      // A polyfill may look for itself while it is being installed.
      if (isInstalled) return undefined;
      install();
      return Intl[name];
    },
  });
}

export function addFormatsFor(locale: UiLocale) {
  languages.add(locale);
  if (isInstalled) LOCALE_DATA[locale]();
}
