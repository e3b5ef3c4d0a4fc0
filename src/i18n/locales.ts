/**
 * Every language that the app knows. Their names are in `languageCatalogue.ts`, because the app's start doesn't need
 * them.
 */
export const SUPPORTED_LANGUAGE_CODES = [
  'en',
  'es',
  'fr',
  'de',
  'it',
  'pt-BR',
  'pt-PT',
  'nl',
  'pl',
  'ru',
  'uk',
  'kk',
  'tr',
  'ro',
  'el',
  'cs',
  'hi',
  'ne',
  'bn',
  'ur',
  'pa',
  'mr',
  'gu',
  'ta',
  'te',
  'kn',
  'ml',
  'ar',
  'fa',
  'he',
  'zh-CN',
  'zh-TW',
  'ja',
  'ko',
  'id',
  'ms',
  'vi',
  'th',
  'fil',
  'sw',
  'pcm',
] as const;

export type LanguageCode = (typeof SUPPORTED_LANGUAGE_CODES)[number];

/** The languages for which the app has interface texts. Some of them can't be chosen yet. */
export const UI_LOCALE_CODES = [
  'en',
  'zh-CN',
  'hi',
  'es',
  'ar',
  'fr',
  'bn',
  'pt-BR',
  'ru',
  'id',
  'ur',
  'de',
  'ja',
  'pcm',
  'ne',
  'ms',
] as const satisfies readonly LanguageCode[];

export type UiLocale = (typeof UI_LOCALE_CODES)[number];

export const DEFAULT_UI_LOCALE = 'en' satisfies UiLocale;

/** The languages a user can choose for the interface. */
export const VISIBLE_UI_LOCALE_CODES = ['en', 'hi', 'ne', 'bn'] as const satisfies readonly UiLocale[];

export type VisibleUiLocale = (typeof VISIBLE_UI_LOCALE_CODES)[number];

export type TextDirection = 'ltr' | 'rtl';

const LANGUAGE_CODE_ALIASES = new Map<string, LanguageCode>([
  ['zh', 'zh-CN'],
  ['zh-Hans', 'zh-CN'],
  ['zh-Hant', 'zh-TW'],
  ['pt', 'pt-BR'],
  ['pt-br', 'pt-BR'],
  ['pt-pt', 'pt-PT'],
  ['tl', 'fil'],
  ['np', 'ne'],
]);

const RIGHT_TO_LEFT: readonly LanguageCode[] = ['ar', 'fa', 'he', 'ur'];

/**
 * The language tags for formatting numbers and dates. Nigerian Pidgin uses those of Nigerian English. Nepali numbers
 * use Latin digits.
 */
const INTL_LOCALES = {
  en: 'en',
  'zh-CN': 'zh-CN',
  hi: 'hi-IN',
  es: 'es-ES',
  ar: 'ar-AE',
  fr: 'fr-FR',
  bn: 'bn-BD',
  'pt-BR': 'pt-BR',
  ru: 'ru-RU',
  id: 'id-ID',
  ur: 'ur-PK',
  de: 'de-DE',
  ja: 'ja-JP',
  pcm: 'en-NG',
  ne: 'ne-NP-u-nu-latn',
  ms: 'ms-MY',
} as const satisfies Record<UiLocale, string>;

const findCode = <Code extends string>(codes: readonly Code[], value: unknown) =>
  codes.find((code) => code === value);

/** Turns any language tag into a supported code, or into English if the language is unknown. */
export function normalizeLanguageCode(value: unknown): LanguageCode {
  if (typeof value !== 'string') return 'en';
  const tag = value.trim();
  const [language] = tag.toLowerCase().split('-');
  return (
    findCode(SUPPORTED_LANGUAGE_CODES, tag) ??
    LANGUAGE_CODE_ALIASES.get(tag) ??
    LANGUAGE_CODE_ALIASES.get(tag.toLowerCase()) ??
    findCode(SUPPORTED_LANGUAGE_CODES, language) ??
    'en'
  );
}

export const resolveUiLocale = (value: unknown): UiLocale =>
  findCode(UI_LOCALE_CODES, normalizeLanguageCode(value)) ?? DEFAULT_UI_LOCALE;

/** Returns the language in which the interface is shown to a user who prefers `value`. */
export const resolveVisibleUiLocale = (value: unknown): VisibleUiLocale =>
  findCode(VISIBLE_UI_LOCALE_CODES, resolveUiLocale(value)) ?? DEFAULT_UI_LOCALE;

export const getLocaleDirection = (value: unknown): TextDirection =>
  RIGHT_TO_LEFT.includes(normalizeLanguageCode(value)) ? 'rtl' : 'ltr';

export const getIntlLocale = (locale: UiLocale) => INTL_LOCALES[locale];

/** Whether the app has to restart: the platform changes the layout's direction only when the app starts. */
export const directionRestartRequired = (locale: UiLocale, layoutIsRtl: boolean) =>
  layoutIsRtl !== (getLocaleDirection(locale) === 'rtl');
