/*
 * Loads the onboarding texts of a language on demand and merges them with the English ones, which
 * are part of the main code. `loadOnboardingCopy` fills a lazy module, and the getters then read
 * its state synchronously, so a caller that wants translated texts awaits the load and reads
 * again.
 */
import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { type LanguageCode, resolveUiLocale } from '@/i18n/locales';
import { type LazyModule, lazyModule } from '@/services/lazyModule';
import { CARDS, CONTROLS, FLOW, type OnboardingTranslation } from './english';

/**
 * The controls aren't in here, as they are looked up by another code.
 */
export const ONBOARDING_COPY_EN = { ...FLOW, ...CARDS };

export type OnboardingCopy = typeof ONBOARDING_COPY_EN;
export type OnboardingControlsCopy = typeof CONTROLS;
type Language = { default: OnboardingTranslation };

/** The onboarding has more languages than the interface, so its texts aren't in the interface's tables. */
const languages: Partial<Record<LanguageCode, LazyModule<Language>>> = {
  ar: lazyModule<Language>(() => import('./languages/ar')),
  bn: lazyModule<Language>(() => import('./languages/bn')),
  de: lazyModule<Language>(() => import('./languages/de')),
  es: lazyModule<Language>(() => import('./languages/es')),
  fr: lazyModule<Language>(() => import('./languages/fr')),
  hi: lazyModule<Language>(() => import('./languages/hi')),
  id: lazyModule<Language>(() => import('./languages/id')),
  it: lazyModule<Language>(() => import('./languages/it')),
  ja: lazyModule<Language>(() => import('./languages/ja')),
  ko: lazyModule<Language>(() => import('./languages/ko')),
  ms: lazyModule<Language>(() => import('./languages/ms')),
  ne: lazyModule<Language>(() => import('./languages/ne')),
  pcm: lazyModule<Language>(() => import('./languages/pcm')),
  'pt-BR': lazyModule<Language>(() => import('./languages/pt-BR')),
  'pt-PT': lazyModule<Language>(() => import('./languages/pt-PT')),
  ru: lazyModule<Language>(() => import('./languages/ru')),
  ur: lazyModule<Language>(() => import('./languages/ur')),
  'zh-CN': lazyModule<Language>(() => import('./languages/zh-CN')),
  'zh-TW': lazyModule<Language>(() => import('./languages/zh-TW')),
};

/** Loads the texts of a language. Until then, the English ones are used. */
export async function loadOnboardingCopy(language: unknown) {
  // A language without an entry, such as English, has nothing to load, so this resolves at once.
  await languages[getOnboardingLanguage(language).code]?.load();
}

/**
 * Only reads the state and doesn't start a load. Undefined stands for no entry, not loaded yet or
 * failed alike, and the callers then use English.
 */
function translation(code: LanguageCode) {
  const loaded = languages[code]?.state.snapshot();
  return loaded?.status === 'loaded' ? loaded.module.default : undefined;
}

export function getOnboardingCopy(language: unknown): OnboardingCopy {
  const { flow, cards } = translation(getOnboardingLanguage(language).code) ?? {};
  // The order matters: later spreads win, so English fills only the keys that the translation
  // lacks. Spreading an undefined group adds nothing.
  return { ...ONBOARDING_COPY_EN, ...flow, ...cards };
}

/**
 * Uses the interface's locale, not the onboarding language. The two codes can differ, and
 * `loadOnboardingCopy` loads only the module of the latter; if the locale's own module isn't
 * loaded, the controls are English. The group is taken whole, without a merge by key.
 */
export const getOnboardingControlsCopy = (language: unknown): OnboardingControlsCopy =>
  translation(resolveUiLocale(language))?.controls ?? CONTROLS;
