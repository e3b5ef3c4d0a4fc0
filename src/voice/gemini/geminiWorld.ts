/*
 * Describes what the Gemini engine needs from its surroundings: time, device, service and user
 * data. Many members take their type from the real function by `typeof`, so the type checker
 * reports a test double that no longer matches. The imports are types only, so loading this module
 * brings in no device code.
 */
import type { ReadOnlyStore } from '@/services/createStore';
import type { CallAudio } from '@/services/device/liveAudio/callAudio.types';
import type { PcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone.types';
import type { OpenPcmPlayer } from '@/services/device/liveAudio/pcmPlayer.types';
import type { openSocket } from '@/services/device/network/openSocket';
import type { screenBroadcast } from '@/services/device/screen/screenBroadcast';
import type { haptics } from '@/services/device/system/haptics';
import type { liveActivity } from '@/services/liveActivity/liveActivity';
import type { Stop } from '@/services/watchStores';
import type { bootstrapLiveChat } from '@/voice/engine/bootstrapLiveChat';
import type { Clock } from '@/voice/engine/clock';
import type { CreateTaskBridge } from '@/voice/tasks/openCallTasks';
import type * as api from './session/liveSessionApi';
import type { saveEndedCall, storeTurns } from './session/pendingSaves';
import type { executeToolCall } from './tools/executeToolCall';

/** Everything outside the engine, so that tests can replace it. */
export type GeminiWorld = {
  /**
   * Timers run on it too, so a test can let time pass by hand.
   */
  clock: Clock;
  createId: () => string;

  microphone: PcmMicrophone;
  openPlayer: OpenPcmPlayer;
  openSocket: typeof openSocket;
  /**
   * Takes no time limit, so the implementation has to bring its own.
   */
  isServiceReachable: () => Promise<boolean>;
  onBackOnline: (listener: () => void) => Stop;
  callAudio: CallAudio;
  haptics: typeof haptics;
  screenBroadcast: typeof screenBroadcast;
  /** Shows the call on the lock screen. */
  liveActivity: typeof liveActivity;
  /** Handles the buttons there. */
  onActivityAction: (action: string, handler: () => void) => Stop;
  /**
   * The listener gets no argument, so an implementation must leave out changes to the background.
   */
  onForeground: (listener: () => void) => Stop;
  timezone: () => string;

  /**
   * `Pick` asks a test double for just these three functions of the API module.
   */
  service: Pick<typeof api, 'createGeminiLiveSession' | 'fetchGeminiLiveContext' | 'endGeminiLiveSession'> & {
    bootstrapLiveChat: typeof bootstrapLiveChat;
    saveEndedCall: typeof saveEndedCall;
    storeTurns: typeof storeTurns;
    executeToolCall: typeof executeToolCall;
  };
  createTaskBridge: CreateTaskBridge;

  readUserId: () => Promise<string | null>;
  /** What to add to the device's time if its clock is wrong. */
  findClockCorrection: () => Promise<number>;
  locale: ReadOnlyStore<string>;
  /**
   * Null leaves the voice setting as it is.
   */
  profileVoice: ReadOnlyStore<string | null>;
};
