import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { currentIosUiText } from '@/i18n/uiText';
import { createStore, type ReadOnlyStore, type Store } from '@/services/createStore';
import type { Stop } from '@/services/watchStores';
import type { LiveConversation } from './liveConversation';
import type { LiveTurn } from './liveTurns';
import { liveVoiceTexts } from './liveVoiceTexts.copy';
import { DEFAULT_LIVE_VOICE, type ThinkingLevel } from './voiceCatalogue';

// An engine runs voice calls, with Gemini Live or GPT-Live. The chat uses the controller, which chooses the engine. The
// onboarding always uses Gemini Live, without a controller.

export type LiveConnectionState = 'disconnected' | 'connecting' | 'connected' | 'error';
export type LiveVoiceProvider = 'gemini' | 'gpt-live';

export type LiveSessionSettings = {
  voice: string;
  systemInstruction: string;
  thinkingLevel: ThinkingLevel;
  searchEnabled: boolean;
  /** Files uploaded for the call. Gemini Live clears them when a call ends or fails. */
  attachments?: MessageAttachment[];
  personaPortraitUrl?: string | null;
  personaAccent?: string | null;
};

export type LiveFunctionDeclaration = { name: string; description?: string; parameters?: object };

export type LiveToolCallContext = {
  sessionId: string;
  callId: string;
  /** Tells the service which contexts and meetings the session may search. */
  sessionScopeToken?: string;
  isCancelled?: () => boolean;
};

export type LiveToolHandler = (
  name: string,
  args: Record<string, unknown>,
  context: LiveToolCallContext,
) => Promise<object> | object;

/** These take precedence over the settings. */
export type LiveConnectOptions = Partial<
  Pick<LiveSessionSettings, 'voice' | 'systemInstruction' | 'thinkingLevel' | 'searchEnabled'>
> & {
  customFunctionDeclarations?: readonly LiveFunctionDeclaration[];
  onCustomToolCall?: LiveToolHandler;
  /** Whether the model can't search the user's contexts and meetings. */
  suppressRetrievalTools?: boolean;
  /** Whether the model can't pass longer work on to the assistant. GPT-Live ignores this. */
  suppressBackgroundTaskTools?: boolean;
  /** Sent as the user's first message once the call is open. */
  firstWords?: string;
  onOpen?: () => void;
};

/** The chat of a call, as the service has found or `created` it. */
export type LiveBootstrappedChat = {
  chatId: string;
  title: string;
  created: boolean;
  bootstrappedAt: number;
  /** The user's words that caused the chat to be created. */
  initialTranscript?: string;
};

export type LiveSavedMessage = Pick<ChatMessage, 'id' | 'role' | 'content' | 'voiceMetadata'> & {
  createdAt: string;
  modelName?: string | null;
  /** The id of the turn whose caption this message replaces. */
  liveTurnKey?: string | null;
};

export type LiveSavedChat = {
  chatId: string;
  /** The id of the call's chat if that was deleted. `chatId` is then a new chat. */
  insteadOf?: string;
  title: string;
  created: boolean;
  savedAt: number;
  messages: LiveSavedMessage[];
  /** Whether this is an earlier call that was saved late. */
  isLate?: boolean;
};

export type VoiceActiveTask = {
  title: string;
  status: string;
  runId?: string | null;
  currentStep?: string | null;
  kind?: string | null;
  request: string;
};

export type LiveSpokenProgress = { playedMs: number; queuedMs: number };

export type LiveContextUpdate = {
  projectIds?: string[];
  meetingIds?: string[];
  /** Whether the model needs the whole selection again, such as after a removal. */
  needsScopeSync?: boolean;
};

export type LiveEngineState = {
  connectionState: LiveConnectionState;
  /** In whole seconds. */
  sessionElapsed: number;
  sessionMaxSeconds: number;
  /** Whether the microphone is open, even if muted. */
  isMicActive: boolean;
  isMicMuted: boolean;
  isModelSpeaking: boolean;
  /** Whether the user has finished speaking and the reply hasn't begun. */
  isWaiting: boolean;
  /** Whether the speaker is off. */
  isMuted: boolean;
  videoMode: 'off' | 'camera' | 'screen';
  cameraFacing: 'back' | 'front';
  turns: LiveTurn[];
  settings: LiveSessionSettings;
  error: string | null;
  sessionChatId: string | null;
  lastBootstrappedChat: LiveBootstrappedChat | null;
  lastSavedChat: LiveSavedChat | null;
  voiceActiveTask: VoiceActiveTask | null;
};

export const IDLE_LIVE_STATE: LiveEngineState = {
  connectionState: 'disconnected',
  sessionElapsed: 0,
  sessionMaxSeconds: Infinity,
  isMicActive: false,
  isMicMuted: false,
  isModelSpeaking: false,
  isWaiting: false,
  isMuted: false,
  videoMode: 'off',
  cameraFacing: 'back',
  turns: [],
  settings: {
    voice: DEFAULT_LIVE_VOICE,
    systemInstruction: '',
    thinkingLevel: 'medium',
    searchEnabled: true,
  },
  error: null,
  sessionChatId: null,
  lastBootstrappedChat: null,
  lastSavedChat: null,
  voiceActiveTask: null,
};

export const isCallActive = ({ connectionState }: { connectionState: LiveConnectionState }) =>
  connectionState === 'connecting' || connectionState === 'connected';

export const reconnectingText = ({ connectionState, sessionElapsed }: Partial<LiveEngineState>) =>
  connectionState === 'connecting' && sessionElapsed
    ? currentIosUiText(liveVoiceTexts, 'Reconnecting…')
    : undefined;

/** Separate from the state, which would otherwise re-render its readers many times a second. */
export const createLiveMeters = () => ({
  /** For components that read the levels in their own animation loop. */
  voiceOrbMicRef: { current: 0 },
  voiceOrbOutRef: { current: 0 },
  /** Silence is 0, but loud speech may exceed 1. Subscribe to move an animated value, not to render. */
  levels: createStore({ inputLevel: 0, outputLevel: 0 }),
});

export type LiveMeters = ReturnType<typeof createLiveMeters>;

export type LiveOperations = {
  /** The state shows a failure. GPT-Live also rejects. */
  connect: (options?: LiveConnectOptions) => Promise<void>;
  /** If Gemini Live can't save the conversation, it tries again later, unless `queueOnFailure` is false. */
  disconnect: (options?: { queueOnFailure?: boolean }) => Promise<void>;
  /** Resolves to false if the text wasn't sent. */
  sendText: (text: string) => Promise<boolean>;
  triggerGreeting: () => void;
  addContext: (update: LiveContextUpdate) => Promise<void>;
  /** Tells the model something without asking it to speak. */
  addOperationalContext: (text: string) => void;
  /** Asks the model to tell the user something. */
  announceOperationalEvent: (text: string) => void;
  toggleMic: () => void;
  toggleMute: () => void;
  tapToInterrupt: () => void;
  /** Tells the model that the user has finished speaking. */
  flushAudio: () => void;
  startCamera: () => void;
  stopVideo: () => void;
  flipCamera: () => void;
  startScreenShare: () => void;
  stopScreenShare: () => void;
  sendVideoFrame: (base64Jpeg: string) => void;
  getSpokenProgress: () => LiveSpokenProgress;
  updateSettings: (changes: Partial<LiveSessionSettings>) => void;
  clearError: () => void;
  /** Called when the conversation on screen or its selection changes. */
  setConversation: (conversation: LiveConversation) => void;
  clearLastSession: () => void;
};

export type LiveVoiceEngine = ReadOnlyStore<LiveEngineState> &
  LiveOperations & {
    dispose: () => void;
  };

export type LiveVoiceState = LiveEngineState & {
  liveProvider: LiveVoiceProvider;
  /** The `visit` of the conversation in which the latest call began. */
  sessionVisit: number | null;
};

/** The calls of a chat screen. */
export type LiveVoiceController = ReadOnlyStore<LiveVoiceState> &
  Omit<LiveOperations, 'connect'> &
  LiveMeters & {
    /**
     * Without options, uses those of the last attempt, unless its call has opened. Shows the call as connecting while
     * `prepare` runs.
     */
    connect: (options?: LiveConnectOptions, prepare?: () => Promise<unknown>) => Promise<void>;
    /**
     * A call gets its voice and persona when it begins to connect. If the user has changed them since, this starts it
     * again.
     */
    restart: () => void;
    /** The text that the user is typing into the call. */
    message: ChatDraftStore;
    isComposing: Store<boolean>;
    /** Whether the user is holding the button to talk, or has opened a sheet over the call. */
    isHeldOrCovered: Store<boolean>;
    goToChat: () => void;
    /** Called when the chat screen opens. The returned function ends a running call. */
    start: () => Stop;
  };
