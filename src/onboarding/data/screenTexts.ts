import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { WEB_VOICE_GENERATION_STEPS } from '../copy/english';
import { getOnboardingControlsCopy, getOnboardingCopy } from '../copy/onboardingCopy';

export type ScreenTexts = ReturnType<typeof getScreenTexts>;

/** All that the screen says, in the onboarding's language, which need not be the interface's. */
export function getScreenTexts(language: string) {
  const copy = getOnboardingCopy(language);
  const isEnglish = getOnboardingLanguage(language).code === 'en';
  return {
    ...copy,
    ...getOnboardingControlsCopy(language),
    idleStatus: isEnglish ? 'Tap to start' : copy.startVoice,
    finish: isEnglish ? 'Finish & build' : copy.continue,
    recipesTitle: isEnglish ? 'Recipes' : undefined,
    generationSteps: isEnglish ? WEB_VOICE_GENERATION_STEPS : [],
  };
}
