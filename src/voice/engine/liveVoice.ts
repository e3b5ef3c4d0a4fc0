import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { currentIosUiText } from '@/i18n/uiText';
import { createStore, type ReadOnlyStore, type Store } from '@/services/createStore';
import type { Stop } from '@/services/watchStores';
import type { LivePlace } from './livePlace';
import type { LiveTurn } from './liveTurns';
import { liveVoiceTexts } from './liveVoiceTexts.copy';
import { DEFAULT_LIVE_VOICE, type ThinkingLevel } from './voiceCatalogue';

export type LiveConnectionState = 'disconnected' | 'connecting' | 'connected' | 'error';
export type LiveVoiceProvider = 'gemini' | 'gpt-live';

export type LiveSessionSettings = {
  voice: string;
  systemInstruction: string;
  thinkingLevel: ThinkingLevel;
  searchEnabled: boolean;
  /** Files uploaded for the call. Emptied when a Gemini Live call ends or fails. */
  attachments?: MessageAttachment[];
  personaPortraitUrl?: string | null;
  personaAccent?: string | null;
};

export type LiveFunctionDeclaration = { name: string; description?: string; parameters?: object };

export type LiveToolCallContext = {
  sessionId: string;
  callId: string;
  sessionScopeToken?: string;
  isCancelled?: () => boolean;
};

export type LiveToolHandler = (
  name: string,
  args: Record<string, unknown>,
  context: LiveToolCallContext,
) => Promise<object> | object;

/** For one call, in place of the settings. */
export type LiveConnectOptions = Partial<
  Pick<LiveSessionSettings, 'voice' | 'systemInstruction' | 'thinkingLevel' | 'searchEnabled'>
> & {
  customFunctionDeclarations?: readonly LiveFunctionDeclaration[];
  onCustomToolCall?: LiveToolHandler;
  suppressRetrievalTools?: boolean;
  suppressBackgroundTaskTools?: boolean;
  /** Said for the user as soon as the call is open. */
  firstWords?: string;
  /** The call is open, perhaps after several tries. */
  onOpen?: () => void;
};

export type LiveBootstrappedChat = {
  chatId: string;
  title: string;
  created: boolean;
  bootstrappedAt: number;
  /** The user's words that caused it. */
  initialTranscript?: string;
};

export type LiveSavedMessage = Pick<ChatMessage, 'id' | 'role' | 'content' | 'voiceMetadata'> & {
  createdAt: string;
  modelName?: string | null;
  liveTurnKey?: string | null;
};

export type LiveSavedChat = {
  chatId: string;
  /** The chat in which the call took place, where that has been deleted. */
  insteadOf?: string;
  title: string;
  created: boolean;
  savedAt: number;
  messages: LiveSavedMessage[];
  /** Of an earlier call: its save had failed, or the next call began first. */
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
  /** The scope has changed in another way than by these additions. */
  needsScopeSync?: boolean;
};

export type LiveEngineState = {
  connectionState: LiveConnectionState;
  /** Whole seconds. */
  sessionElapsed: number;
  sessionMaxSeconds: number;
  isMicActive: boolean;
  isMicMuted: boolean;
  isModelSpeaking: boolean;
  /** The user has finished, and the answer has not begun. */
  isWaiting: boolean;
  /** The speaker's switch. */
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

/** What a call says that was open, and has lost its line. */
export const reconnectingText = ({ connectionState, sessionElapsed }: Partial<LiveEngineState>) =>
  connectionState === 'connecting' && sessionElapsed
    ? currentIosUiText(liveVoiceTexts, 'Reconnecting…')
    : undefined;

/** Loudness changes many times a second, so it stands apart from the state and wakes nobody who reads that. */
export const createLiveMeters = () => ({
  /** The latest levels, for whoever draws at a rate of their own. */
  voiceOrbMicRef: { current: 0 },
  voiceOrbOutRef: { current: 0 },
  /** From 0 to 1, with Gemini Live in quarter steps. Subscribe and move an animated value; don't draw with it. */
  levels: createStore({ inputLevel: 0, outputLevel: 0 }),
});

export type LiveMeters = ReturnType<typeof createLiveMeters>;

export type LiveOperations = {
  /** Ends when the attempt has. A failure shows in the state; GPT-Live also rejects, Gemini Live doesn't. */
  connect: (options?: LiveConnectOptions) => Promise<void>;
  /** Ends when the conversation is saved. */
  disconnect: (options?: { queueOnFailure?: boolean }) => Promise<void>;
  /** Ends once the text has left for good. False: it hasn't, and is its writer's again. */
  sendText: (text: string) => Promise<boolean>;
  triggerGreeting: () => void;
  addContext: (update: LiveContextUpdate) => Promise<void>;
  /** Something for the model to know. */
  addOperationalContext: (text: string) => void;
  /** Something for the model to say. */
  announceOperationalEvent: (text: string) => void;
  toggleMic: () => void;
  toggleMute: () => void;
  tapToInterrupt: () => void;
  /** The user's speech has ended. */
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
  /** Told all the time, also between calls. */
  setPlace: (place: LivePlace) => void;
  clearLastSession: () => void;
};

/** What both engines are. Each is made with the `LiveMeters` that it writes to. */
export type LiveVoiceEngine = ReadOnlyStore<LiveEngineState> &
  LiveOperations & {
    /** Its owner goes away: ends a call, and lets go of everything. */
    dispose: () => void;
  };

export type LiveVoiceState = LiveEngineState & {
  liveProvider: LiveVoiceProvider;
  /** The stay in a conversation in which the latest call began. */
  sessionVisit: number | null;
};

/** A store outside React: draw it with `useStore(controller, (call) => call.isMicMuted)`. */
export type LiveVoiceController = ReadOnlyStore<LiveVoiceState> &
  Omit<LiveOperations, 'connect'> &
  LiveMeters & {
    /** Without options it takes those of the try that failed. `prepare` is waited for, while it shows as connecting. */
    connect: (options?: LiveConnectOptions, prepare?: () => Promise<unknown>) => Promise<void>;
    /** What the user is writing into the call, and whether its field is open. Both outlast the screen. */
    message: ChatDraftStore;
    isComposing: Store<boolean>;
    goToChat: () => void;
    /** While its screen lives. Stopping ends a call. */
    start: () => Stop;
  };
