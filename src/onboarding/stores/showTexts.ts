import { UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { patch } from '@/services/watchStores';
import { loadOnboardingCopy } from '../copy/onboardingCopy';
import { getScreenTexts } from '../data/screenTexts';
import { log, type OnboardingFlow } from './flow';

/** Shows the texts in the conversation's language as soon as they have loaded, and English ones until then. */
export async function showTexts({ conversation, state }: OnboardingFlow) {
  const show = () => patch(state, { texts: getScreenTexts(conversation.snapshot().languageCode) });
  show();
  await loadOnboardingCopy(conversation.snapshot().languageCode).then(show, (error) =>
    log('Could not load texts', error),
  );
}

/** Loads the texts of all languages on offer, so that a chosen one shows at once. */
export function preloadTexts() {
  for (const { code } of UI_LANGUAGES) loadOnboardingCopy(code).catch(() => {});
}
