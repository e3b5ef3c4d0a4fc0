import type { UiLocale } from './locales';

/** All texts of one language: the tables by the name their English twin has, and the texts keyed by their English wording. */
export type LanguagePack = {
  tables: Record<string, unknown>;
  texts: Record<string, string>;
};

/** English stands in the code itself; each other language is a file of its own, fetched when it is first asked for. */
const loaders: Partial<Record<UiLocale, () => Promise<{ default: LanguagePack }>>> = {
  hi: () => import('./languages/hi'),
  ne: () => import('./languages/ne'),
  bn: () => import('./languages/bn'),
};

const packs: Partial<Record<UiLocale, LanguagePack>> = {};
const loading = new Map<UiLocale, Promise<void>>();

export const languagePack = (locale: UiLocale) => packs[locale];
export const isLanguageReady = (locale: UiLocale) => !loaders[locale] || !!packs[locale];

/** Fails when the texts can't be fetched; a later call tries again. */
export function loadLanguage(locale: UiLocale): Promise<void> {
  const load = loaders[locale];
  if (!load || packs[locale]) return Promise.resolve();

  const pending =
    loading.get(locale) ??
    load()
      .then((language) => {
        packs[locale] = language.default;
      })
      .finally(() => loading.delete(locale));
  loading.set(locale, pending);
  return pending;
}
