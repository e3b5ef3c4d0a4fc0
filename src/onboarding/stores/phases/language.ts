/*
 * Takes the user from choosing a language to the voice phase. A choice first changes the
 * conversation and the texts on screen; continuing saves it with the service, ensures a session
 * and enters "voice". When the app returns to the foreground meanwhile, it checks whether the
 * onboarding is still needed.
 */
import { withoutSilentCalls } from '@/onboarding/data/conversation';
import { fetchOnboardingStart, saveOnboardingLanguage } from '@/onboarding/data/onboardingApi';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { applyOnboardingLanguage } from '../applyOnboardingLanguage';
import type { OnboardingFlow } from '../flow';
import { leaveOnboarding } from '../leaving';
import { preloadTexts, showTexts } from '../showTexts';

/** The user chooses a language here. If they come back from a call, the call ends. */
export function createLanguagePhase(flow: OnboardingFlow, endCall: () => Promise<void>) {
  const { conversation } = flow;

  /** Leaves if the user has finished the onboarding in another tab. */
  async function leaveIfFinished() {
    // A failed request gives null, which keeps the user here: only an `isNeeded` of false leaves.
    const start = await fetchOnboardingStart().catch(() => null);
    if (start?.isNeeded === false) await leaveOnboarding(flow);
  }

  return {
    open() {
      const stopWatching = onForegroundChange((isActive) => isActive && leaveIfFinished());
      // Otherwise the watcher would outlive the phase and could close a later one.
      flow.phaseSignal().addEventListener('abort', stopWatching);
      void endCall();
      patch(conversation, { messages: withoutSilentCalls(conversation.snapshot().messages) });
      preloadTexts();
    },

    chooseLanguage(languageCode: string) {
      patch(conversation, { languageCode });
      return showTexts(flow);
    },

    continueFromLanguage: flow.createAction('Could not continue from language selection', async (signal) => {
      const { language, changedAt } = await saveOnboardingLanguage(conversation.snapshot().languageCode);
      applyOnboardingLanguage(flow, language, changedAt);
      await flow.ensureOnboardingSession();
      // The user may have left during the requests, and entering "voice" would then pull them
      // back.
      if (signal.aborted) return;
      haptics.lightImpact();
      flow.enter('voice');
    }),
  };
}
