import { type LazyModule, lazyModule } from '@/services/lazyModule';
import type { UiLocale } from '../locales';
import { addFormatsFor } from '../polyfills/polyfills';

/** All tables of one language, by the names of the English tables. */
export type LanguagePack = Record<string, unknown>;
type Language = { default: LanguagePack };

/**
 * Any language but English is fetched when it is first needed. Those with a `texts` file can't be chosen yet, and may
 * be incomplete.
 */
const languages: Partial<Record<UiLocale, LazyModule<Language>>> = {
  hi: lazyModule(() => import('./hi')),
  ne: lazyModule(() => import('./ne')),
  bn: lazyModule(() => import('./bn')),
  'zh-CN': lazyModule<Language>(() => import('@/translations/zh-CN/texts')),
  es: lazyModule<Language>(() => import('@/translations/es/texts')),
  ar: lazyModule<Language>(() => import('@/translations/ar/texts')),
  fr: lazyModule<Language>(() => import('@/translations/fr/texts')),
  'pt-BR': lazyModule<Language>(() => import('@/translations/pt-BR/texts')),
  ru: lazyModule<Language>(() => import('@/translations/ru/texts')),
  id: lazyModule<Language>(() => import('@/translations/id/texts')),
  ur: lazyModule<Language>(() => import('@/translations/ur/texts')),
  de: lazyModule<Language>(() => import('@/translations/de/texts')),
  ja: lazyModule<Language>(() => import('@/translations/ja/texts')),
  pcm: lazyModule<Language>(() => import('@/translations/pcm/texts')),
  ms: lazyModule<Language>(() => import('@/translations/ms/texts')),
};

export function languagePack(locale: UiLocale) {
  const loaded = languages[locale]?.state.snapshot();
  return loaded?.status === 'loaded' ? loaded.module.default : undefined;
}

export const isLanguageReady = (locale: UiLocale) => !languages[locale] || !!languagePack(locale);

export async function loadLanguage(locale: UiLocale) {
  addFormatsFor(locale);
  await languages[locale]?.load();
}
