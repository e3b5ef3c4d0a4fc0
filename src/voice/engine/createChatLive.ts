import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { createStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { tellUnsent } from '@/services/unsentWork';
import { patch, watchValue } from '@/services/watchStores';
import { emitVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { type ChatLiveSources, REAL_SOURCES } from './liveEngines';
import {
  createLiveMeters,
  IDLE_LIVE_STATE,
  isCallActive,
  type LiveConnectOptions,
  type LiveEngineState,
  type LiveOperations,
  type LiveSessionSettings,
  type LiveVoiceController,
  type LiveVoiceEngine,
  type LiveVoiceProvider,
  type LiveVoiceState,
} from './liveVoice';
import { liveVoiceTexts } from './liveVoiceTexts.copy';
import { flushPendingSaves } from './session/pendingSaves';

/** Both engines are told these, so that whichever serves the next call knows them. */
const SETTERS = [
  'setChatId',
  'setProjectIds',
  'setSelectedMeetings',
  'setSelectedMeetingPeople',
  'setBootstrapContext',
] as const;

/** These go to the serving engine, and nowhere before the first call. */
const COMMANDS = [
  'sendText',
  'triggerGreeting',
  'addOperationalContext',
  'announceOperationalEvent',
  'toggleMic',
  'toggleMute',
  'tapToInterrupt',
  'flushAudio',
  'startCamera',
  'stopVideo',
  'flipCamera',
  'startScreenShare',
  'stopScreenShare',
  'sendVideoFrame',
  'clearConversation',
] as const;

function operationsFor<Name extends keyof LiveOperations>(
  names: readonly Name[],
  pass: (order: (engine: LiveVoiceEngine) => void, name: Name) => void,
) {
  const operation = (name: Name) => (value: never) => pass((engine) => engine[name](value), name);
  return Object.fromEntries(names.map((name) => [name, operation(name)])) as Pick<LiveOperations, Name>;
}

/** The chat screen's one controller. An engine's code is loaded when a call first needs it. */
export function createChatLive(sources: ChatLiveSources = REAL_SOURCES): LiveVoiceController {
  const meters = createLiveMeters();
  const state = createStore<LiveVoiceState>({ ...IDLE_LIVE_STATE, liveProvider: 'gemini' });
  const engines = new Map<LiveVoiceProvider, LiveVoiceEngine>();
  /** For an engine that is made later. */
  const told = new Map<string, (engine: LiveVoiceEngine) => void>();
  let settings: Partial<LiveSessionSettings> = {};
  let provider: LiveVoiceProvider = 'gemini';
  /** Stands in front of the serving engine's state. */
  let own: Partial<LiveEngineState> = {};
  /** The connect that is choosing its engine, or waiting for it. */
  let attempt: object | null = null;
  let enginesLastSave: LiveEngineState['lastSavedChat'] = null;

  const serving = () => engines.get(provider);

  function publish(changes: Partial<LiveEngineState> = own) {
    own = changes;
    const shown = serving()?.snapshot() ?? { ...IDLE_LIVE_STATE, settings: state.snapshot().settings };
    // A kept save that has gone through is news too, until the engine has newer.
    const { lastSavedChat } = shown.lastSavedChat === enginesLastSave ? state.snapshot() : shown;
    enginesLastSave = shown.lastSavedChat;
    patch(state, { ...shown, lastSavedChat, ...own, liveProvider: provider });
  }

  function addEngine(name: LiveVoiceProvider, engine: LiveVoiceEngine) {
    for (const tell of told.values()) tell(engine);
    engine.updateSettings(settings);
    engine.subscribe(() => publish());
    engines.set(name, engine);
    return engine;
  }

  async function chooseProvider(
    options?: LiveConnectOptions,
  ): Promise<{ name: LiveVoiceProvider; notice?: string }> {
    if (options?.customFunctionDeclarations || options?.suppressRetrievalTools) return { name: 'gemini' };
    const config = await sources.fetchConfig().catch(() => null);
    if (config?.preference !== 'gpt-live' || !config.available) return { name: 'gemini' };
    if (await sources.isGptLiveSupported().catch(() => false)) return { name: 'gpt-live' };
    const notice = currentIosUiText(
      liveVoiceTexts,
      'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.',
    );
    return { name: 'gemini', notice };
  }

  async function start(mine: object, options?: LiveConnectOptions) {
    const { name, notice } = await chooseProvider(options);
    const create = await sources
      .loadEngine(name)
      .catch((error) => console.warn('[LiveVoice] No engine:', error));
    if (attempt !== mine) return;
    if (!create)
      return publish({ connectionState: 'error', error: currentCopy(getIosChatChromeCopy).connectionFailed });

    const engine = engines.get(name) ?? addEngine(name, create(meters));
    // What is left of its last call must not pass for news.
    engine.clearLastSession();
    told.get('setChatId')?.(engine);
    provider = name;
    const connecting = engine.connect(options);
    publish(notice ? { error: notice } : {});
    await connecting;
  }

  function giveUpAttempt() {
    attempt = null;
    // Only a notice outlasts its call.
    if (own.connectionState) publish({});
  }

  async function flush() {
    for (const lastSavedChat of await flushPendingSaves()) patch(state, { lastSavedChat });
  }

  return {
    ...meters,
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    ...operationsFor(COMMANDS, (order) => {
      const engine = serving();
      if (engine) order(engine);
    }),
    ...operationsFor(SETTERS, (tell, name) => {
      told.set(name, tell);
      engines.forEach((engine) => void tell(engine));
    }),

    async connect(options) {
      if (attempt || isCallActive(state.snapshot()))
        throw new Error(currentIosUiText(liveVoiceTexts, 'End the active voice call first.'));
      const mine = {};
      attempt = mine;
      publish({
        connectionState: 'connecting',
        error: null,
        turns: [],
        sessionChatId: null,
        sessionElapsed: 0,
      });
      await start(mine, options).finally(() => {
        if (attempt === mine) attempt = null;
      });
    },
    async disconnect(options) {
      // What an engine told while the call ran isn't why it ended.
      if (isCallActive(state.snapshot())) serving()?.clearError();
      const ending = serving()?.disconnect(options);
      giveUpAttempt();
      await ending;
    },
    async startNewChat() {
      told.delete('setChatId');
      const endings = [...engines.values()].map((engine) => engine.startNewChat());
      giveUpAttempt();
      patch(state, { lastSavedChat: null });
      await Promise.all(endings);
    },
    updateSettings(changes) {
      settings = { ...settings, ...changes };
      if (!serving()) patch(state, { settings: { ...state.snapshot().settings, ...changes } });
      engines.forEach((engine) => void engine.updateSettings(changes));
    },
    clearError() {
      serving()?.clearError();
      if (own.connectionState !== 'connecting') publish({});
    },
    clearLastSession() {
      serving()?.clearLastSession();
      patch(state, { lastSavedChat: null });
    },
    goToChat: () => emitVoiceWorkHandoff(state.snapshot().sessionChatId),
    addContext: async (update) => serving()?.addContext(update),
    getSpokenProgress: () => serving()?.getSpokenProgress() ?? { playedMs: 0, queuedMs: 0 },
    start() {
      const stopFlushing = onForegroundChange((isActive) => isActive && void flush());
      // What is said is saved at the end.
      const stopTelling = watchValue(
        [state],
        () => isCallActive(state.snapshot()),
        (isActive) => {
          if (!isActive) return;
          tellUnsent('running call', [{ kind: 'call', owner: signedInUserId(), state: 'unkept' }]);
          return () => tellUnsent('running call', []);
        },
      );
      void flush();
      return () => {
        attempt = null;
        stopFlushing();
        stopTelling();
        engines.forEach((engine) => void engine.dispose());
        engines.clear();
      };
    },
  };
}
