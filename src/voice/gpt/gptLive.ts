import type { Store } from '@/services/createStore';
import type { CallAudio } from '@/services/device/liveAudio/callAudio.types';
import type { LoadWebRtc, PeerMicrophone, VoicePeer } from '@/services/device/liveAudio/webRtc.types';
import type { createTaskQueue } from '@/services/taskQueue';
import type { Stop } from '@/services/watchStores';
import type { bootstrapLiveChat } from '@/voice/engine/bootstrapLiveChat';
import type { InPlace } from '@/voice/engine/callChat';
import type { Clock } from '@/voice/engine/clock';
import type { LivePlace } from '@/voice/engine/livePlace';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveEngineState, LiveMeters } from '@/voice/engine/liveVoice';
import type { VoiceHarnessBridge } from '@/voice/tasks/bridge/openBridge';
import type { CreateTaskBridge } from '@/voice/tasks/openCallTasks';
import type * as api from './gptLiveApi';
import type { TranscriptFragment } from './transcripts';

/** All that the engine touches outside itself. */
export type GptLiveWorld = {
  clock: Clock;
  createId: () => string;
  timezone: () => string;
  loadWebRTC: LoadWebRtc;
  callAudio: CallAudio;
  service: typeof api & { bootstrapLiveChat: typeof bootstrapLiveChat };
  createTaskBridge: CreateTaskBridge;
};

/** The engine, through all its calls. */
export type GptLive = {
  world: GptLiveWorld;
  state: Store<LiveEngineState>;
  meters: LiveMeters;
  place: LivePlace;
  call: GptLiveCall | null;
};

/** From `connect` to its end. */
export type GptLiveCall = InPlace & {
  engine: GptLive;
  /** "ending": the user has hung up, and the service may still report the save. A closed call ignores everything. */
  phase: 'open' | 'ending' | 'closed';
  /** Aborted when the call is closed. */
  life: AbortController;
  /** Timers and subscriptions, stopped when the call is closed. */
  stops: Stop[];
  microphone?: PeerMicrophone;
  peer?: VoicePeer;
  /** What waits until the session takes commands; null from then on. */
  early: string[] | null;
  sessionId: string | null;
  tasks?: VoiceHarnessBridge;
  /** Runs task operations one at a time. */
  inTurn: ReturnType<typeof createTaskQueue>;

  /** When the session began, by the service's clock and by this device's. */
  startedAt: { there: number; here: number };
  fragments: TranscriptFragment[];
  /** Of what is in no transcript: typed texts and lookups. */
  addedTurns: LiveTurn[];
  /** Aborted as a text sets out: what was said of the one before is over. */
  latestText: AbortController;
  /** When the user last stopped speaking, from the session's start. */
  lastInputEndMs: number;

  /** The latest notes to the model, by which the service decides a delegation. */
  operational: string[];
  /** What tasks ask of the user once the model is silent, by what it is about. */
  requests: Map<string, string>;
  /** When the model was last heard. */
  lastHeardAt: number;
  /** The user has told the model to stop: once it is silent, that is no pause between two words. */
  isCutOff: boolean;
  seenDelegations: Set<string>;
  /** The one that the user waits for. */
  delegation: AbortController | null;
  /** Raised by whatever the user does that makes a pending lookup stale. */
  userRevision: number;
};
