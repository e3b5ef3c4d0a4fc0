import { haptics } from '@/services/device/system/haptics';
import { singleFlight } from '@/services/singleFlight';
import { derivedStore, patch } from '@/services/watchStores';
import { createAppConnections } from './appConnections';
import { createFlow, log, type OnboardingFlow, type OnboardingPhase } from './flow';
import { createSkip, leaveOnboarding } from './leaving';
import { createErrorPhase } from './phases/error';
import { createGeneratingPhase, generateWorkspace } from './phases/generating';
import { createLanguagePhase } from './phases/language';
import { loadOnboardingState } from './phases/loading';
import { createTypingPhase } from './phases/typing';
import { createVoicePhase } from './phases/voice';

export type Onboarding = ReturnType<typeof createOnboarding>;

/**
 * The state of one onboarding screen: a conversation about the user's work, from which the service makes their first
 * workspace. Its phases:
 * loading → language → voice or typing → generating → reveal
 * If an action such as "Continue" fails, "error" follows. After a restart, "loading" leads to the phase of the stored
 * conversation.
 */
export function createOnboarding() {
  /** Null once the screen is closed. */
  let screen: { setLocale: (language: string) => void } | null = null;
  const flow: OnboardingFlow = createFlow({
    isShown: () => screen !== null,
    setLocale: (language) => screen?.setLocale(language),
    startPhase: (phase) => phaseStarts[phase]?.(),
  });
  const { conversation, state, enter } = flow;

  function noteConnectionProgress() {
    patch(state, { hasConnectionError: false });
    haptics.success();
  }

  const connectionList = derivedStore(
    [conversation],
    () => conversation.snapshot().apps,
    (apps) => patch(conversation, { apps }),
  );
  const { connections, watchReturns } = createAppConnections({
    connectionList,
    inSession: flow.inSession,
    hasSession: () => conversation.snapshot().sessionId !== null,
    onConnectionUpdate: ({ status }) => status === 'connected' && noteConnectionProgress(),
  });

  const skipOnboarding = createSkip(flow);
  const voice = createVoicePhase(flow, {
    connections,
    onOpenConnectPopup: noteConnectionProgress,
    onEndDiscovery: () => void skipOnboarding(),
  });
  const { live } = voice;
  const language = createLanguagePhase(flow, live.disconnect);
  const typing = createTypingPhase(flow, connections, skipOnboarding);
  const generating = createGeneratingPhase(flow, live.disconnect);
  const error = createErrorPhase(flow, live.disconnect);

  /** What happens when a phase begins. The other phases wait for the user. */
  const phaseStarts: Partial<Record<OnboardingPhase, () => void>> = {
    loading: () => void loadOnboardingState(flow),
    language: language.open,
    typing: typing.open,
    generating: () => void generating.open(),
    error: error.open,
  };

  return {
    state,
    conversation,
    live,
    connectionList,

    chooseLanguage: language.chooseLanguage,
    continueFromLanguage: language.continueFromLanguage,
    backToLanguage: () => enter('language'),

    startVoiceOnboarding: voice.startVoiceOnboarding,
    startTypedOnboarding: voice.startTypedOnboarding,

    write: typing.write,
    sendTypedMessage: typing.sendTypedMessage,
    requestReply: typing.requestReply,

    generateWorkspace: () => generateWorkspace(flow),
    tryAgain: error.tryAgain,
    backToConversation: error.backToConversation,

    skipOnboarding,
    openWorkspace: singleFlight(async () => {
      void flow.removeStored();
      await leaveOnboarding(flow);
    }),

    async openConnection(app: string) {
      const opening = await connections.openConnection(app);
      if (opening.ok) return;
      log('Could not open connection link', opening.error);
      patch(state, { hasConnectionError: true });
    },

    /** Call this when the screen opens, and the returned function when it closes. */
    show(setLocale: (language: string) => void) {
      screen = { setLocale };
      const stopWatching = watchReturns();
      enter('loading');
      return () => {
        screen = null;
        flow.stopStoring();
        flow.endPhase();
        stopWatching();
        live.dispose();
      };
    },
  };
}
