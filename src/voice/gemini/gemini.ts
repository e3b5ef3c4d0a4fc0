import { type ChatChromeCopy, getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { currentCopy } from '@/i18n/copy';
import type { Store } from '@/services/createStore';
import type { MicrophoneChunk, MicrophoneStream } from '@/services/device/liveAudio/pcmMicrophone.types';
import type { Socket } from '@/services/device/network/openSocket';
import type { createTaskQueue } from '@/services/taskQueue';
import { patch, type Stop } from '@/services/watchStores';
import type { CallChat } from '@/voice/engine/callChat';
import type { LiveConversation } from '@/voice/engine/liveConversation';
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
import type { DialoguePhase } from './dialoguePhase';
import type { GeminiWorld } from './geminiWorld';
import type { ClientMessage } from './messages/clientMessages';
import type { TokenCounts } from './messages/serverMessages';
import type { InjectionNote, InjectionQueue } from './notes/injectionQueue';
import type { ToolCapabilities } from './session/liveSessionApi';

/**
 * One engine. It has one call at a time, and the call has one link, which reconnecting replaces. After an `await`,
 * check that both are still the current ones.
 */
export type Gemini = {
  world: GeminiWorld;
  state: Store<LiveEngineState>;
  meters: LiveMeters;
  /** The highest recent sound levels, which fall over time. */
  peaks: { input: number; output: number };
  /** The conversation on screen, in which the next call will begin. */
  shownConversation: LiveConversation;
  /** If the user chose no voice, the service does. `fromProfile`: the voice last applied from the user's profile. */
  voiceSource: { isChosenByUser: boolean; fromProfile: string | null };
  /** Replaced whenever sharing starts or stops. A callback that finds another object here is too late. */
  video: { lastFrameAt: number; dropped: number; stopBroadcast?: Stop; stopAudioTimers?: Stop };
  call: Call | null;
  /** The current call, or the last one if it has ended. */
  lastCall: Call | null;
  link: Link | null;
  lockScreenTask: Store<TaskActivityFields>;
};

/** From `connect` until the end, through all reconnects. */
export type Call = CallChat & {
  id: string;
  options: LiveConnectOptions;
  userId: Promise<string | null>;
  /** Added to the device's time for the turns, as the chat sorts its messages by the service's time. */
  clockCorrectionMs: number;
  /** The service's session. Each link gets a new one. */
  sessionId: string | null;
  isSessionEnded: boolean;
  /** Tells the service which contexts and meetings the session may search. */
  sessionScopeToken: string | null;
  /** Which searches the session offers to the model. */
  tools: ToolCapabilities;
  /** Whether the user has selected sources for which the session has no search. A new link gets one that has. */
  needsNewTools: boolean;
  /** With this handle, a new link continues the conversation of the old one. */
  resumptionHandle: string | null;
  hasBeenOpen: boolean;
  isReconnecting: boolean;
  /** What the model still had to say when the last link was lost. */
  unfinished: Unfinished | null;
  tokens: TokenCounts;
  noteQueue: InjectionQueue;
  /** Each update needs the `sessionScopeToken` that the one before has returned. */
  updateScope: ReturnType<typeof createTaskQueue>;
  /** Context that was added while the model was speaking. */
  deferredContext: LiveContextUpdate | null;
  runTaskTool: LiveToolHandler | null;
  /** Stays open while the link is replaced. */
  microphone: MicrophoneStream | null;
  /** What the user says while the link is being replaced. Null if that takes too long. */
  heldSound: MicrophoneChunk[] | null;
  isMutedBySystem: boolean;
  /** Whether the microphone records nothing until it is restarted. */
  isMicrophoneDead: boolean;
  warnedAt: { microphone: number; video: number };
  /** Called when the call ends. */
  stops: Stop[];
};

export type Unfinished = { kind: 'unansweredWords'; words: string } | { kind: 'restOfReply' };

/** A turn that is still growing, with the length of its sound. */
export type OpenTurn = { id: string; samples: number };

/** One connection of a call. */
export type Link = {
  socket: Socket | null;
  /** Gemini refuses all messages that arrive before it has confirmed the setup. */
  isSetUp: boolean;
  /** When the service will close the link, if it has announced that. */
  closesAt: number;
  playback: GeminiAudioPlayback;
  openTurns: { user: OpenTurn | null; model: OpenTurn | null };
  dialogue: { phase: DialoguePhase; since: number };
  /** When the connection was last seen to work. */
  lastAliveAt: number;
  /** Notes that the model was asked to tell the user. */
  notesToSay: readonly InjectionNote[];
  /** Whether the speech of an interrupted reply still arrives. It is then dropped. */
  interruptedReply: 'stillArriving' | 'hasArrived' | null;
  /** When the user last interrupted by a tap or a typed text. */
  interruptedAt: number;
  /** When the microphone last picked up a loud sound that was sent. */
  lastLoudSoundAt: number;
  /** Since when a transcript has been expected, after a sound or an interruption. */
  wordsExpectedSince: number;
  /** By the id of the tool call. */
  runningTools: Map<string, { isCancelled: boolean }>;
  /** The ids of tool calls whose results were sent. */
  answeredTools: Set<string>;
  stops: Stop[];
};

export const isOpen = ({ link }: Gemini) => Boolean(link?.isSetUp && link.socket?.isOpen());

export const send = ({ link }: Gemini, message: ClientMessage) => link?.socket?.send(JSON.stringify(message));

/** The keys of those texts that need no parameters. */
type ErrorTextKey = {
  [Key in keyof ChatChromeCopy]: ChatChromeCopy[Key] extends string ? Key : never;
}[keyof ChatChromeCopy];

export const errorText = (key: ErrorTextKey) => currentCopy(getIosChatChromeCopy)[key];

export const showError = ({ state }: Gemini, key: ErrorTextKey) => patch(state, { error: errorText(key) });

export const changeSettings = ({ state }: Gemini, changes: Partial<LiveSessionSettings>) =>
  patch(state, { settings: { ...state.snapshot().settings, ...changes } });

const WARNING_INTERVAL_MS = 2000;

export function warnSparingly({ call, world }: Gemini, about: keyof Call['warnedAt'], ...warning: unknown[]) {
  if (!call || world.clock.now() - call.warnedAt[about] < WARNING_INTERVAL_MS) return;
  call.warnedAt[about] = world.clock.now();
  console.warn(...warning);
}
