import { waitForSetup } from '@/auth/stores/setup';
import { createChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { createStore } from '@/services/createStore';
import { mayUseMicrophone } from '@/services/ensureMicrophone';
import { signedInUserId } from '@/services/session/userChange';
import { reportUnsentWork } from '@/services/unsentWork';
import { patch, type Stop, watchValue } from '@/services/watchStores';
import { retryStoredSaves } from '@/voice/gemini/session/pendingSaves';
import { emitVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { type ChatLiveSources, chooseProvider, createLoadedEngines, REAL_SOURCES } from './liveEngines';
import {
  createLiveMeters,
  IDLE_LIVE_STATE,
  isCallActive,
  type LiveConnectOptions,
  type LiveEngineState,
  type LiveOperations,
  type LiveVoiceController,
  type LiveVoiceEngine,
  type LiveVoiceState,
} from './liveVoice';
import { liveVoiceTexts } from './liveVoiceTexts.copy';
import { runningCall } from './runningCall';

// The calls of a chat screen. Each call gets an engine (Gemini Live or GPT-Live), whose state is shown here. While a
// call is connecting, `overrides` replaces parts of it.

/** The current engine runs these commands. */
const COMMANDS = [
  'triggerGreeting',
  'addOperationalContext',
  'announceOperationalEvent',
  'tapToInterrupt',
  'flushAudio',
  'startCamera',
  'stopVideo',
  'flipCamera',
  'startScreenShare',
  'stopScreenShare',
  'sendVideoFrame',
] as const;

const commandsOf = (getEngine: () => LiveVoiceEngine | undefined) =>
  Object.fromEntries(
    COMMANDS.map((name) => [name, (value: never) => getEngine()?.[name](value)]),
  ) as unknown as Pick<LiveOperations, (typeof COMMANDS)[number]>;

const reportWhileRunning = (call: LiveVoiceController): Stop =>
  watchValue(
    [call],
    () => isCallActive(call.snapshot()),
    (isActive) => {
      if (!isActive) return;
      runningCall.set(call);
      // What is said is only saved into the chat at the end, so the app asks the user before it closes.
      reportUnsentWork('running call', [{ kind: 'call', owner: signedInUserId(), state: 'inMemory' }]);
      return () => {
        runningCall.set(null);
        reportUnsentWork('running call', []);
      };
    },
  );

export function createChatLive(sources: ChatLiveSources = REAL_SOURCES): LiveVoiceController {
  const meters = createLiveMeters();
  const state = createStore<LiveVoiceState>({
    ...IDLE_LIVE_STATE,
    liveProvider: 'gemini',
    sessionVisit: null,
  });
  const engines = createLoadedEngines(meters, () => publish());
  const { currentEngine } = engines;
  /** The options for the next call. They stay until a call has opened, for a retry. */
  let nextOptions: LiveConnectOptions = {};
  /** The options of the latest call, for `restart`. */
  let latestOptions: LiveConnectOptions = {};
  /** The state of an attempt to connect, or only an `error` (a notice) and what the user has switched before a call. */
  let overrides: Partial<LiveEngineState> = {};
  /** Identifies the current attempt to connect. */
  let attempt: object | null = null;
  /** The `sessionVisit` of the engine's latest call. During an attempt, that is the call before. */
  let engineVisit: number | null = null;
  let lastShownEngineSave: LiveEngineState['lastSavedChat'] = null;

  /** Shows the engine's state with the overrides. `publish()` keeps them, and `publish({})` removes them. */
  function publish(newOverrides: Partial<LiveEngineState> = overrides) {
    overrides = newOverrides;
    const engineState = currentEngine()?.snapshot() ?? {
      ...IDLE_LIVE_STATE,
      settings: state.snapshot().settings,
    };
    // `retryStoredSaves` may have set `lastSavedChat`, which then stays until that of the engine changes.
    const hasEngineSaved = engineState.lastSavedChat !== lastShownEngineSave;
    let { lastSavedChat } = hasEngineSaved ? engineState : state.snapshot();
    lastShownEngineSave = engineState.lastSavedChat;
    // The engine doesn't know yet that the user is starting the next call in another conversation.
    if (hasEngineSaved && lastSavedChat && engineVisit !== state.snapshot().sessionVisit)
      lastSavedChat = { ...lastSavedChat, isLate: true };
    patch(state, { ...engineState, lastSavedChat, ...overrides, liveProvider: engines.provider() });
  }

  async function openCall(thisAttempt: object, prepare?: () => Promise<unknown>) {
    const options = nextOptions;
    const [{ name, notice }, isAllowed] = await Promise.all([
      chooseProvider(sources, options),
      waitForSetup(),
      prepare?.(),
    ]);
    if (attempt !== thisAttempt) return;
    // The user's voice may only be sent after they have agreed to the use of AI.
    const mayBegin = isAllowed && (await mayUseMicrophone());
    if (attempt !== thisAttempt) return;
    if (!mayBegin) return giveUpAttempt();
    const create = await sources
      .loadEngine(name)
      .catch((error) => console.warn('[LiveVoice] No engine:', error));
    if (attempt !== thisAttempt) return;
    if (!create)
      return publish({ connectionState: 'error', error: currentCopy(getIosChatChromeCopy).connectionFailed });

    const engine = engines.switchTo(name, create);
    const { isMicMuted, isMuted } = overrides;
    engineVisit = state.snapshot().sessionVisit;
    const connecting = engine.connect(options);
    if (isMicMuted) engine.toggleMic();
    if (isMuted) engine.toggleMute();
    publish(notice ? { error: notice } : {});
    await connecting;
    if (attempt !== thisAttempt || engine.snapshot().connectionState !== 'connected') return;
    attempt = null;
    nextOptions = {};
    options.onOpen?.();
    if (!options.firstWords || (await engine.sendText(options.firstWords))) return;
    // The user finds the unsent message in the call's text field.
    controller.message.putBack(options.firstWords);
    controller.isComposing.set(true);
  }

  /** Before a call, and while it has no engine yet, `overrides` stores the switch, and `openCall` applies it. */
  function toggle(command: 'toggleMic' | 'toggleMute', field: 'isMicMuted' | 'isMuted') {
    if (overrides.connectionState === 'connecting' || !isCallActive(state.snapshot()))
      publish({ ...overrides, [field]: !state.snapshot()[field] });
    else currentEngine()?.[command]();
  }

  function giveUpAttempt() {
    attempt = null;
    // Without a `connectionState`, the overrides are a notice or a switch for the next call, which stay.
    if (overrides.connectionState) publish({});
  }

  const controller: LiveVoiceController = {
    ...meters,
    message: createChatDraftStore(),
    isComposing: createStore(false),
    isHeldOrCovered: createStore(false),
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    ...commandsOf(currentEngine),

    toggleMic: () => toggle('toggleMic', 'isMicMuted'),
    toggleMute: () => toggle('toggleMute', 'isMuted'),
    setConversation: engines.setConversation,
    async connect(options = nextOptions, prepare) {
      if (attempt || isCallActive(state.snapshot()))
        throw new Error(currentIosUiText(liveVoiceTexts, 'End the active voice call first.'));
      // Only one call can use the microphone.
      void runningCall.snapshot()?.disconnect();
      const thisAttempt = {};
      attempt = thisAttempt;
      nextOptions = options;
      latestOptions = options;
      // Until a conversation has a chat, only its `visit` identifies it.
      const { visit, chatId } = engines.conversation();
      patch(state, { sessionVisit: visit });
      publish({
        connectionState: 'connecting',
        error: null,
        turns: [],
        sessionChatId: chatId,
        sessionElapsed: 0,
        isMuted: state.snapshot().isMuted,
      });
      await openCall(thisAttempt, prepare).finally(() => {
        if (attempt === thisAttempt) attempt = null;
      });
    },
    restart() {
      const options = latestOptions;
      if (isCallActive(state.snapshot()))
        void controller
          .disconnect()
          // The user may have closed the call's screen meanwhile.
          .then(() => (latestOptions === options ? controller.connect(options) : undefined))
          .catch(() => {});
    },
    async disconnect(options) {
      // A notice would look like the reason for the call's end.
      if (isCallActive(state.snapshot())) controller.clearError();
      const ending = currentEngine()?.disconnect(options);
      giveUpAttempt();
      await ending;
    },
    updateSettings(changes) {
      // Without an engine, `publish` shows the settings that are stored here.
      if (!currentEngine()) patch(state, { settings: { ...state.snapshot().settings, ...changes } });
      engines.updateSettings(changes);
    },
    clearError() {
      currentEngine()?.clearError();
      if (overrides.connectionState !== 'connecting') publish({});
    },
    clearLastSession() {
      latestOptions = {};
      currentEngine()?.clearLastSession();
      patch(state, { lastSavedChat: null });
    },
    goToChat: () => emitVoiceWorkHandoff(state.snapshot().sessionChatId, { isByUser: true }),
    sendText: async (text) => (await currentEngine()?.sendText(text)) ?? false,
    addContext: async (update) => currentEngine()?.addContext(update),
    getSpokenProgress: () => currentEngine()?.getSpokenProgress() ?? { playedMs: 0, queuedMs: 0 },
    start() {
      const stopRetrying = retryStoredSaves((lastSavedChat) => patch(state, { lastSavedChat }));
      const stopReporting = reportWhileRunning(controller);
      return () => {
        attempt = null;
        stopRetrying();
        stopReporting();
        engines.dispose();
      };
    },
  };
  return controller;
}
