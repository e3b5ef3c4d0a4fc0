import { withoutUnansweredCalls } from '@/onboarding/data/conversation';
import { fetchOnboardingStart, saveOnboardingLanguage } from '@/onboarding/data/onboardingApi';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import { leaveOnboarding } from '../leaving';
import { fetchOfferedTexts, showTexts } from '../showTexts';
import type { Stage } from '../stage';

export function createLanguagePhase(stage: Stage, endCall: () => Promise<void>) {
  const { conversation } = stage;

  /** The email that confirms the user's address opens another tab. They may have finished the onboarding there. */
  async function noticeReturn() {
    const start = await fetchOnboardingStart().catch(() => null);
    if (start?.isNeeded === false) await leaveOnboarding(stage);
  }

  return {
    open() {
      const stopWatching = onForegroundChange((isActive) => isActive && noticeReturn());
      stage.stay().addEventListener('abort', stopWatching);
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
