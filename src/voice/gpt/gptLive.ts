import type { Store } from '@/services/createStore';
import type { CallAudio } from '@/services/device/liveAudio/callAudio.types';
import type { LoadWebRtc, PeerMicrophone, VoicePeer } from '@/services/device/liveAudio/webRtc.types';
import type { createTaskQueue } from '@/services/taskQueue';
import type { Stop } from '@/services/watchStores';
import type { bootstrapLiveChat } from '@/voice/engine/bootstrapLiveChat';
import type { CallChat } from '@/voice/engine/callChat';
import type { Clock } from '@/voice/engine/clock';
import type { LiveConversation } from '@/voice/engine/liveConversation';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveEngineState, LiveMeters } from '@/voice/engine/liveVoice';
import type { VoiceHarnessBridge } from '@/voice/tasks/bridge/openBridge';
import type { CreateTaskBridge } from '@/voice/tasks/openCallTasks';
import type * as api from './gptLiveApi';
import type { TranscriptFragment } from './transcripts';

/** Everything outside itself that the engine uses, so that tests can replace it. */
export type GptLiveWorld = {
  clock: Clock;
  createId: () => string;
  timezone: () => string;
  loadWebRTC: LoadWebRtc;
  callAudio: CallAudio;
  service: typeof api & { bootstrapLiveChat: typeof bootstrapLiveChat };
  createTaskBridge: CreateTaskBridge;
};

export type GptLive = {
  world: GptLiveWorld;
  state: Store<LiveEngineState>;
  meters: LiveMeters;
  shownConversation: LiveConversation;
  call: GptLiveCall | null;
};

/** A call from `connect` until its end. In a "delegation", the model asks for something to be looked up or done. */
export type GptLiveCall = CallChat & {
  engine: GptLive;
  /**
   * "ending": the call was hung up, but the service may still report the saved chat. A "closed" call ignores
   * everything.
   */
  phase: 'open' | 'ending' | 'closed';
  closing: AbortController;
  /** Called when the call ends. */
  stops: Stop[];
  microphone?: PeerMicrophone;
  peer?: VoicePeer;
  /** Events for the model that wait until the session has started. Then null. */
  waitingEvents: string[] | null;
  sessionId: string | null;
  tasks?: VoiceHarnessBridge;
  /** Runs task tools one at a time. */
  oneAtATime: ReturnType<typeof createTaskQueue>;

  /** When the session began, by the clocks of the service and of this device. */
  startedAt: { byService: number; byDevice: number };
  fragments: TranscriptFragment[];
  /** Turns that aren't in the transcripts: typed texts and the results of lookups. */
  addedTurns: LiveTurn[];
  /** Closes the alert about the latest typed text. */
  textAlertCloser: AbortController;
  /** When the user last stopped speaking, in milliseconds since the session began. */
  lastInputEndMs: number;

  /** The latest notes to the model, which the service receives with each delegation. */
  operational: string[];
  /** Makes the model say a task's request to the user, by the id of the request. Waits until the model is silent. */
  waitingRequests: Map<string, () => void>;
  lastHeardAt: number;
  /** Whether the user has told the model to stop. It then counts as silent without a pause. */
  isInterrupted: boolean;
  seenDelegations: Set<string>;
  /** Aborts the running delegation. */
  delegation: AbortController | null;
  /** Incremented by `abortLookup`, which makes a running lookup outdated. */
  userRevision: number;
};
