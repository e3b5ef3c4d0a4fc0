import { UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { patch } from '@/services/watchStores';
import { loadOnboardingCopy } from '../copy/onboardingCopy';
import { getScreenTexts } from '../data/screenTexts';
import { log, type Stage } from './stage';

/** In the conversation's language, as soon as they are there. English stands in for those that can't be fetched. */
export async function showTexts({ conversation, state }: Stage) {
  const show = () => patch(state, { texts: getScreenTexts(conversation.snapshot().languageCode) });
  show();
  await loadOnboardingCopy(conversation.snapshot().languageCode).then(show, (error) =>
    log('Could not load texts', error),
  );
}

/** So that whoever picks a language sees it at once. */
export function fetchOfferedTexts() {
  for (const { code } of UI_LANGUAGES) loadOnboardingCopy(code).catch(() => {});
}
