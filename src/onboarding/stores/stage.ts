import { createStore } from '@/services/createStore';
import { isGone } from '@/services/queryClient';
import { singleFlight } from '@/services/singleFlight';
import { patch } from '@/services/watchStores';
import { newConversation } from '../data/conversation';
import { forgetConversation, keepConversation } from '../data/keptConversation';
import { startOnboardingSession } from '../data/onboardingApi';
import { getScreenTexts, type ScreenTexts } from '../data/screenTexts';

export type OnboardingPhase = 'loading' | 'language' | 'voice' | 'typing' | 'generating' | 'reveal' | 'error';

/** What the screen shows apart from the conversation. */
export type OnboardingState = {
  phase: OnboardingPhase;
  texts: ScreenTexts;
  hasReplyFailed: boolean;
  hasConnectionError: boolean;
};

export type Stage = ReturnType<typeof createStage>;

export const log = (line: string, error: unknown) => console.warn(`[Onboarding:iOS] ${line}`, error);

type Screen = {
  isShown: () => boolean;
  setLocale: (language: string) => void;
  /** Starts what happens in a phase. */
  open: (phase: OnboardingPhase) => void;
};

/** What the phases share: the conversation, and how one phase leads to the next. */
export function createStage({ open, ...screen }: Screen) {
  const conversation = createStore(newConversation());
  const state = createStore<OnboardingState>({
    phase: 'loading',
    texts: getScreenTexts(newConversation().languageCode),
    hasReplyFailed: false,
    hasConnectionError: false,
  });
  /** Aborted when the phase ends, or the screen closes. */
  let stay = new AbortController();
  let stays = 0;
  let stopKeeping = () => {};

  function enter(phase: OnboardingPhase) {
    stay.abort();
    stay = new AbortController();
    stays += 1;
    patch(state, { phase });
    open(phase);
  }

  /**
   * Wraps an action of the user: only one runs at a time, and a failure leads to the error phase. `signal` is aborted
   * when the phase ends.
   */
  const step = (failure: string, run: (signal: AbortSignal) => Promise<void>) =>
    singleFlight(
      async () => {
        const begun = stay;
        await run(begun.signal).catch((error) => {
          log(failure, error);
          if (begun === stay) enter('error');
        });
      },
      () => `${stays}`,
    );

  async function startSession() {
    const known = conversation.snapshot();
    const { sessionId, firstName } = await startOnboardingSession(known.languageCode);
    patch(conversation, { sessionId, firstName: firstName ?? known.firstName });
    return sessionId;
  }

  const ensureOnboardingSession = async () => conversation.snapshot().sessionId ?? startSession();

  return {
    ...screen,
    conversation,
    state,
    enter,
    step,
    stay: () => stay.signal,
    endStay: () => stay.abort(),

    keep() {
      stopKeeping = keepConversation(conversation);
    },
    stopKeeping: () => stopKeeping(),
    async forget() {
      stopKeeping();
      await forgetConversation();
    },

    ensureOnboardingSession,
    /**
     * Runs a request in the current session. If the service doesn't know that session any more, starts a new one and
     * tries again.
     */
    async inSession<Result>(act: (sessionId: string) => Promise<Result>) {
      return act(await ensureOnboardingSession()).catch(async (error) => {
        if (!isGone(error)) throw error;
        return act(await startSession());
      });
    },
  };
}
