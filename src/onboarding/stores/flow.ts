import { createStore } from '@/services/createStore';
import { isNotFound } from '@/services/queryClient';
import { singleFlight } from '@/services/singleFlight';
import { patch } from '@/services/watchStores';
import { newConversation } from '../data/conversation';
import { startOnboardingSession } from '../data/onboardingApi';
import { getScreenTexts, type ScreenTexts } from '../data/screenTexts';
import { removeConversation, storeConversation } from '../data/storedConversation';

export type OnboardingPhase = 'loading' | 'language' | 'voice' | 'typing' | 'generating' | 'reveal' | 'error';

/** What the screen shows apart from the conversation. */
export type OnboardingState = {
  phase: OnboardingPhase;
  texts: ScreenTexts;
  hasReplyFailed: boolean;
  hasConnectionError: boolean;
};

export type OnboardingFlow = ReturnType<typeof createFlow>;

export const log = (line: string, error: unknown) => console.warn(`[Onboarding:iOS] ${line}`, error);

type Screen = {
  isShown: () => boolean;
  setLocale: (language: string) => void;
  startPhase: (phase: OnboardingPhase) => void;
};

/** What the phases of the onboarding share: the conversation, and `enter`, which starts the next phase. */
export function createFlow({ startPhase, ...screen }: Screen) {
  const conversation = createStore(newConversation());
  const state = createStore<OnboardingState>({
    phase: 'loading',
    texts: getScreenTexts(newConversation().languageCode),
    hasReplyFailed: false,
    hasConnectionError: false,
  });
  /** Aborted when the phase ends or the screen closes. */
  let currentPhase = new AbortController();
  let phaseCount = 0;
  let stopStoring = () => {};

  function enter(phase: OnboardingPhase) {
    currentPhase.abort();
    currentPhase = new AbortController();
    phaseCount += 1;
    patch(state, { phase });
    startPhase(phase);
  }

  /** Wraps an action such as "Continue": a failure opens the error screen, unless another phase has begun. */
  const createAction = (logLine: string, run: (signal: AbortSignal) => Promise<void>) =>
    singleFlight(
      async () => {
        const phaseAtStart = currentPhase;
        await run(phaseAtStart.signal).catch((error) => {
          log(logLine, error);
          if (phaseAtStart === currentPhase) enter('error');
        });
      },
      () => `${phaseCount}`,
    );

  async function startSession() {
    const current = conversation.snapshot();
    const { sessionId, firstName } = await startOnboardingSession(current.languageCode);
    patch(conversation, { sessionId, firstName: firstName ?? current.firstName });
    return sessionId;
  }

  const ensureOnboardingSession = async () => conversation.snapshot().sessionId ?? startSession();

  return {
    ...screen,
    conversation,
    state,
    enter,
    createAction,
    phaseSignal: () => currentPhase.signal,
    endPhase: () => currentPhase.abort(),

    startStoring() {
      stopStoring = storeConversation(conversation);
    },
    stopStoring: () => stopStoring(),
    async removeStored() {
      stopStoring();
      await removeConversation();
    },

    ensureOnboardingSession,
    /** Runs a request in this onboarding's session. If the service has forgotten that, tries again in a new one. */
    async inSession<Result>(act: (sessionId: string) => Promise<Result>) {
      return act(await ensureOnboardingSession()).catch(async (error) => {
        if (!isNotFound(error)) throw error;
        return act(await startSession());
      });
    },
  };
}
