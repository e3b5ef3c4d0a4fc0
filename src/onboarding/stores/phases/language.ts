import { withoutUnansweredCalls } from '@/onboarding/data/conversation';
import { saveOnboardingLanguage } from '@/onboarding/data/onboardingApi';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import { fetchOfferedTexts, showTexts } from '../showTexts';
import type { Stage } from '../stage';

export function createLanguagePhase(stage: Stage, endCall: () => Promise<void>) {
  const { conversation } = stage;
  return {
    open() {
      void endCall();
      patch(conversation, { messages: withoutUnansweredCalls(conversation.snapshot().messages) });
      fetchOfferedTexts();
    },

    chooseLanguage(languageCode: string) {
      patch(conversation, { languageCode });
      return showTexts(stage);
    },

    continueFromLanguage: stage.step('Could not continue from language selection', async (signal) => {
      const { language, changedAt } = await saveOnboardingLanguage(conversation.snapshot().languageCode);
      applyOnboardingLanguage(stage, language, changedAt);
      await stage.ensureOnboardingSession();
      if (signal.aborted) return;
      haptics.lightImpact();
      stage.enter('voice');
    }),
  };
}
