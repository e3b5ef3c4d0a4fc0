import { type ChatChromeCopy, getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { currentCopy } from '@/i18n/copy';
import type { Store } from '@/services/createStore';
import type { MicrophoneStream } from '@/services/device/liveAudio/pcmMicrophone.types';
import type { Socket } from '@/services/device/network/openSocket';
import { patch, type Stop } from '@/services/watchStores';
import type { InPlace } from '@/voice/engine/callChat';
import type { LivePlace } from '@/voice/engine/livePlace';
import type {
  LiveConnectOptions,
  LiveContextUpdate,
  LiveEngineState,
  LiveMeters,
  LiveSessionSettings,
  LiveToolHandler,
} from '@/voice/engine/liveVoice';
import type { TaskActivityFields } from '@/voice/tasks/taskActivityFields';
import type { GeminiAudioPlayback } from './audio/playback';
import type { Floor } from './floor';
import type { GeminiWorld } from './geminiWorld';
import type { ClientMessage } from './messages/clientMessages';
import type { TokenCounts } from './messages/serverMessages';
import type { InjectionNote, InjectionQueue } from './notes/injectionQueue';

/**
 * One engine; its functions all take it first. It has one call at a time, and a call one link at a time.
 * Whoever has waited asks whether theirs is still the engine's, and otherwise touches nothing.
 */
export type Gemini = {
  world: GeminiWorld;
  state: Store<LiveEngineState>;
  meters: LiveMeters;
  /** The loudest of late, falling with every tick of the meters. */
  peaks: { input: number; output: number };
  /** What the screen shows, and where the next call begins. */
  place: LivePlace;
  /** Who put the voice into the settings. The service chooses, unless the user did. */
  voiceSource: { isUsers: boolean; fromProfile: string | null };
  /** A new record for each view that is shared. */
  video: { lastFrameAt: number; dropped: number; stopBroadcast?: Stop; stopReasserting?: Stop };
  call: Call | null;
  /** Also after its end. */
  lastCall: Call | null;
  link: Link | null;
  /** What the lock screen knows of the task in the foreground. */
  taskFields: Store<TaskActivityFields>;
};

/** From connect to its end, through all reconnects. */
export type Call = InPlace & {
  id: string;
  options: LiveConnectOptions;
  userId: Promise<string | null>;
  /** The service's session: each link gets a new one. */
  sessionId: string | null;
  isSessionEnded: boolean;
  sessionScopeToken: string | null;
  resumptionHandle: string | null;
  /** A link has been open, if only for a moment. */
  hasRun: boolean;
  isReconnecting: boolean;
  /** What the last link left unsaid. */
  debt: Debt | null;
  tokens: TokenCounts;
  notes: InjectionQueue;
  /** Came while the model spoke. */
  deferredContext: LiveContextUpdate | null;
  runTaskTool: LiveToolHandler | null;
  /** The system muted the microphone, and not the user. */
  isAutoMuted: boolean;
  /** The system has taken it away. It hears nothing until it is started again. */
  isMicrophoneDead: boolean;
  warnedAt: { microphone: number; video: number };
  /** Run at its end. */
  stops: Stop[];
};

/** Words of the user without an answer, or an answer without its end. */
export type Debt = { is: 'answer'; to: string } | { is: 'rest' };

/** A turn that is growing. Of its sound only the length is kept. */
export type OpenTurn = { id: string; samples: number };

/** One socket, with the microphone, the player and the floor that go with it. */
export type Link = {
  socket: Socket | null;
  microphone: MicrophoneStream | null;
  playback: GeminiAudioPlayback;
  turns: { user: OpenTurn | null; model: OpenTurn | null };
  floor: { holder: Floor; since: number };
  /** When the line was last seen to work. */
  heardAt: number;
  /** Notes that the model is to pass on, until it speaks. */
  unheard: readonly InjectionNote[];
  /** The user has cut it off. While its sound is still arriving, that is dropped; once it is "over", only its end is to come. */
  cutOffTurn: 'arriving' | 'over' | null;
  /** When the user last cut in by a tap or a typed text. */
  cutInAt: number;
  /** When the microphone last sent up a loud sound. */
  lastSpeechAt: number;
  /** Since when sounds, or a tap, have announced words that haven't come. */
  wordsDueSince: number;
  /** By call id. */
  runningTools: Map<string, { isCancelled: boolean }>;
  answeredTools: Set<string>;
  /** Run at its release. */
  stops: Stop[];
};

export const isOpen = ({ link }: Gemini) => link?.socket?.isOpen() ?? false;

/** Dropped while no socket is open. */
export const send = ({ link }: Gemini, message: ClientMessage) => link?.socket?.send(JSON.stringify(message));

type ErrorText = {
  [Key in keyof ChatChromeCopy]: ChatChromeCopy[Key] extends string ? Key : never;
}[keyof ChatChromeCopy];

export const errorText = (key: ErrorText) => currentCopy(getIosChatChromeCopy)[key];

export const showError = ({ state }: Gemini, key: ErrorText) => patch(state, { error: errorText(key) });

export const changeSettings = ({ state }: Gemini, changes: Partial<LiveSessionSettings>) =>
  patch(state, { settings: { ...state.snapshot().settings, ...changes } });

const WARNING_INTERVAL_MS = 2000;

/** For what goes wrong many times a second. */
export function warnSparingly({ call, world }: Gemini, about: keyof Call['warnedAt'], ...warning: unknown[]) {
  if (!call || world.clock.now() - call.warnedAt[about] < WARNING_INTERVAL_MS) return;
  call.warnedAt[about] = world.clock.now();
  console.warn(...warning);
}
