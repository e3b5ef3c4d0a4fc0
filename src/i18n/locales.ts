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
] as const;

export type UiLocale = (typeof UI_LOCALE_CODES)[number];

export const DEFAULT_UI_LOCALE = 'en' satisfies UiLocale;

// TODO(i18n helper): the catalogue and the rest of this file.
export function resolveUiLocale(value: unknown): UiLocale {
  return UI_LOCALE_CODES.includes(value as UiLocale) ? (value as UiLocale) : DEFAULT_UI_LOCALE;
}
