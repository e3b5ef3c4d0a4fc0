import { haptics } from '@/services/device/system/haptics';
import { singleFlight } from '@/services/singleFlight';
import { patch, viewOf } from '@/services/watchStores';
import { createAppConnections } from './appConnections';
import { createSkip, leaveOnboarding } from './leaving';
import { createErrorPhase } from './phases/error';
import { createGeneratingPhase, generateWorkspace } from './phases/generating';
import { createLanguagePhase } from './phases/language';
import { loadOnboardingState } from './phases/loading';
import { createTypingPhase } from './phases/typing';
import { createVoicePhase } from './phases/voice';
import { createStage, log, type OnboardingPhase, type Stage } from './stage';

export type Onboarding = ReturnType<typeof createOnboarding>;

/** One onboarding screen: its phases over one conversation. */
export function createOnboarding() {
  /** Null once the screen has gone. */
  let screen: { setLocale: (language: string) => void } | null = null;
  const stage: Stage = createStage({
    isShown: () => screen !== null,
    setLocale: (language) => screen?.setLocale(language),
    open: (phase) => openings[phase]?.(),
  });
  const { conversation, state, enter } = stage;

  function celebrate() {
    patch(state, { hasConnectionError: false });
    haptics.success();
  }

  const connectionList = viewOf(
    [conversation],
    () => conversation.snapshot().apps,
    (apps) => patch(conversation, { apps }),
  );
  const { connections, watchReturns } = createAppConnections({
    connectionList,
    inSession: stage.inSession,
    hasSession: () => conversation.snapshot().sessionId !== null,
    onConnectionUpdate: ({ status }) => status === 'connected' && celebrate(),
  });

  const skipOnboarding = createSkip(stage);
  const voice = createVoicePhase(stage, {
    connections,
    onOpenConnectPopup: celebrate,
    onEndDiscovery: () => void skipOnboarding(),
  });
  const { live } = voice;
  const language = createLanguagePhase(stage, live.disconnect);
  const typing = createTypingPhase(stage, connections, skipOnboarding);
  const generating = createGeneratingPhase(stage, live.disconnect);
  const error = createErrorPhase(stage, live.disconnect);

  /** What is due in a phase. The others wait for their user. */
  const openings: Partial<Record<OnboardingPhase, () => void>> = {
    loading: () => void loadOnboardingState(stage),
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
    askForReply: typing.askForReply,

    generateWorkspace: () => generateWorkspace(stage),
    tryAgain: error.tryAgain,
    backToConversation: error.backToConversation,

    skipOnboarding,
    openWorkspace: singleFlight(async () => {
      void stage.forget();
      await leaveOnboarding(stage);
    }),

    async openConnection(app: string) {
      const opening = await connections.openConnection(app);
      if (opening.ok) return;
      log('Could not open connection link', opening.error);
      patch(state, { hasConnectionError: true });
    },

    /** Call it when the screen appears; what it returns, when the screen goes. */
    show(setLocale: (language: string) => void) {
      screen = { setLocale };
      const stopWatching = watchReturns();
      enter('loading');
      return () => {
        screen = null;
        stage.stopKeeping();
        stage.endStay();
        stopWatching();
        live.dispose();
      };
    },
  };
}
