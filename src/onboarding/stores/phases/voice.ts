import { waitForClosingLine } from '@/onboarding/data/closingLine';
import { withoutSilentCalls } from '@/onboarding/data/conversation';
import { withTurns } from '@/onboarding/data/spokenMessages';
import { haptics } from '@/services/device/system/haptics';
import { mayUseMicrophone } from '@/services/ensureMicrophone';
import { patch, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import type { OnboardingFlow } from '../flow';
import { createOnboardingLive, type OnboardingLiveOptions } from '../onboardingLive';
import { generateWorkspace } from './generating';

type Options = Omit<OnboardingLiveOptions, 'inSession' | 'onGenerateArtifacts'>;

/** The phase in which the user chooses between talking and typing, and then talks. */
export function createVoicePhase(flow: OnboardingFlow, options: Options) {
  const { conversation } = flow;
  const live = createOnboardingLive({
    ...options,
    inSession: flow.inSession,
    onGenerateArtifacts: generateAfterClosingLine,
  });

  // Copies what is said to the conversation, as the engine empties its turns after the call.
  watchValue(
    [live.call],
    () => live.call.snapshot().turns,
    (turns) => {
      const { messages } = conversation.snapshot();
      if (turns.length > 0 && isCallActive(live.call.snapshot()))
        patch(conversation, { heldBy: 'voice', messages: withTurns(messages, turns) });
    },
  );

  /**
   * If the model requests the workspace several times, the first wait that ends begins the next phase, which cancels
   * the others.
   */
  function generateAfterClosingLine() {
    waitForClosingLine(() => live.call.snapshot().isModelSpeaking, flow.phaseSignal()).then(
      () => generateWorkspace(flow),
      () => {},
    );
  }

  return {
    live,

    startVoiceOnboarding: flow.createAction('Could not start voice onboarding', async (signal) => {
      haptics.lightImpact();
      if (!(await mayUseMicrophone()) || signal.aborted) return;
      const { sessionId, firstName, languageCode, ...current } = conversation.snapshot();
      if (!sessionId) throw new Error('Preparing your onboarding session. Please try again.');
      const messages = withoutSilentCalls(current.messages);
      patch(conversation, { messages });
      await live.connect({ firstName, languageCode, messages });
    }),

    startTypedOnboarding: flow.createAction('Could not start typed onboarding', async (signal) => {
      haptics.lightImpact();
      await live.disconnect();
      await flow.ensureOnboardingSession();
      if (signal.aborted) return;
      const isUnanswered = conversation.snapshot().messages.at(-1)?.role === 'user';
      patch(conversation, { heldBy: 'typing', due: { is: isUnanswered ? 'reply' : 'words' } });
      flow.enter('typing');
    }),
  };
}
