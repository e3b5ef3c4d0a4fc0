import { createStore } from '@/services/createStore';
import { isGone } from '@/services/queryClient';
import { singleFlight } from '@/services/singleFlight';
import { patch } from '@/services/watchStores';
import { newConversation } from '../data/conversation';
import { forgetConversation, keepConversation } from '../data/keptConversation';
import { startOnboardingSession } from '../data/onboardingApi';
import { getScreenTexts, type ScreenTexts } from '../data/screenTexts';

export type OnboardingPhase = 'loading' | 'language' | 'voice' | 'typing' | 'generating' | 'reveal' | 'error';

/** What the screen shows beside the conversation. */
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
  /** Does what is due in a phase. */
  open: (phase: OnboardingPhase) => void;
};

/** What the phases share: the conversation, and the way from one to the next. */
export function createStage({ open, ...screen }: Screen) {
  const conversation = createStore(newConversation());
  const state = createStore<OnboardingState>({
    phase: 'loading',
    texts: getScreenTexts(newConversation().languageCode),
    hasReplyFailed: false,
    hasConnectionError: false,
  });
  /** Ends with the phase, or with the screen. */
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

  /** One run at a time, and a failure leads to the error phase. `signal` ends when the user moves on. */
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
    /** The device may know a session that the service has forgotten: then it is done in a new one. */
    async inSession<Result>(act: (sessionId: string) => Promise<Result>) {
      return act(await ensureOnboardingSession()).catch(async (error) => {
        if (!isGone(error)) throw error;
        return act(await startSession());
      });
    },
  };
}
