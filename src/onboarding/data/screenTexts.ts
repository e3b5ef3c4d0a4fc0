import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { resolveVisibleUiLocale } from '@/i18n/locales';
import { WEB_VOICE_GENERATION_STEPS } from '../copy/english';
import { getOnboardingControlsCopy, getOnboardingCopy } from '../copy/onboardingCopy';

export type ScreenTexts = ReturnType<typeof getScreenTexts>;

/** Returns the texts in the onboarding's language, which may differ from the interface's. */
export function getScreenTexts(language: string) {
  const copy = getOnboardingCopy(language);
  const controls = getOnboardingControlsCopy(language);
  const isEnglish = getOnboardingLanguage(language).code === 'en';
  return {
    ...copy,
    ...controls,
    /** Replaces a call's error, which would be in English if the interface lacks the onboarding's language. */
    callError: resolveVisibleUiLocale(language) === 'en' && !isEnglish ? controls.errorMessage : null,
    // Only English has these texts.
    idleStatus: isEnglish ? 'Tap to start' : copy.startVoice,
    finish: isEnglish ? 'Finish & build' : copy.continue,
    recipesTitle: isEnglish ? 'Recipes' : undefined,
    generationSteps: isEnglish ? WEB_VOICE_GENERATION_STEPS : [],
  };
}
