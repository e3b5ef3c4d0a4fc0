import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { resolveVisibleUiLocale } from '@/i18n/locales';
import { WEB_VOICE_GENERATION_STEPS } from '../copy/english';
import { getOnboardingControlsCopy, getOnboardingCopy } from '../copy/onboardingCopy';

export type ScreenTexts = ReturnType<typeof getScreenTexts>;

/** All that the screen says, in the onboarding's language, which need not be the interface's. */
export function getScreenTexts(language: string) {
  const copy = getOnboardingCopy(language);
  const controls = getOnboardingControlsCopy(language);
  const isEnglish = getOnboardingLanguage(language).code === 'en';
  return {
    ...copy,
    ...controls,
    /** A call says what went wrong in the interface's language, which not everybody here has. */
    callError: resolveVisibleUiLocale(language) === 'en' && !isEnglish ? controls.errorMessage : null,
    idleStatus: isEnglish ? 'Tap to start' : copy.startVoice,
    finish: isEnglish ? 'Finish & build' : copy.continue,
    recipesTitle: isEnglish ? 'Recipes' : undefined,
    generationSteps: isEnglish ? WEB_VOICE_GENERATION_STEPS : [],
  };
}
