import { type LazyModule, lazyModule } from '@/services/lazyModule';
import type { UiLocale } from '../locales';
import { addFormatsFor } from '../polyfills/polyfills';

/** All tables of one language, by the name their English twin has. */
export type LanguagePack = Record<string, unknown>;

/** English stands in the code itself; each other language is a file of its own, fetched when it is first asked for. */
const languages: Partial<Record<UiLocale, LazyModule<{ default: LanguagePack }>>> = {
  hi: lazyModule(() => import('./hi')),
  ne: lazyModule(() => import('./ne')),
  bn: lazyModule(() => import('./bn')),
  'zh-CN': lazyModule(() => import('./zh-CN')),
  es: lazyModule(() => import('./es')),
  ar: lazyModule(() => import('./ar')),
  fr: lazyModule(() => import('./fr')),
  'pt-BR': lazyModule(() => import('./pt-BR')),
  ru: lazyModule(() => import('./ru')),
  id: lazyModule(() => import('./id')),
  ur: lazyModule(() => import('./ur')),
  de: lazyModule(() => import('./de')),
  ja: lazyModule(() => import('./ja')),
  pcm: lazyModule(() => import('./pcm')),
  ms: lazyModule(() => import('./ms')),
};

export function languagePack(locale: UiLocale) {
  const code = languages[locale]?.code.snapshot();
  return code?.status === 'here' ? code.module.default : undefined;
}

export const isLanguageReady = (locale: UiLocale) => !languages[locale] || !!languagePack(locale);

/** Fails when the texts can't be fetched; a later call tries again. */
export async function loadLanguage(locale: UiLocale) {
  addFormatsFor(locale);
  await languages[locale]?.load();
}
