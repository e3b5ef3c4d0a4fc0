/*
 * Connects the Gemini voice engine to the real device and the app's service. One object gathers
 * the clock, the audio, network and screen modules, the service calls and the stores that the
 * engine watches. The factory passes it on with the caller's meters, and from then on
 * `createGeminiEngine` does the work. Where a module doesn't fit the shape that `GeminiWorld` asks
 * for, a small wrapper adapts it.
 */
import { shownLocale } from '@/i18n/shownLocale';
import { callAudio } from '@/services/device/liveAudio/callAudio';
import { pcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone';
import { openPcmPlayer } from '@/services/device/liveAudio/pcmPlayer';
import { isServiceReachable } from '@/services/device/network/isServiceReachable';
import { openSocket } from '@/services/device/network/openSocket';
import { screenBroadcast } from '@/services/device/screen/screenBroadcast';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { randomUuid } from '@/services/device/system/randomUuid';
import { deviceTimezone } from '@/services/device/system/timezone';
import { liveActivity, registerLiveActivityActionHandler } from '@/services/liveActivity/liveActivity';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { getRequestUiLocale } from '@/services/requests';
import { findClockCorrection } from '@/services/session/serviceClock';
import { onBackOnline } from '@/services/useNetworkStatus';
import type { UserInitPayload } from '@/services/user/userInitPayload';
import { bootstrapLiveChat } from '@/voice/engine/bootstrapLiveChat';
import { realClock } from '@/voice/engine/clock';
import type { LiveMeters, LiveVoiceEngine } from '@/voice/engine/liveVoice';
import { createVoiceHarnessBridge } from '@/voice/tasks/createVoiceHarnessBridge';
import { createGeminiEngine } from './geminiEngine';
import type { GeminiWorld } from './geminiWorld';
import {
  createGeminiLiveSession,
  endGeminiLiveSession,
  fetchGeminiLiveContext,
} from './session/liveSessionApi';
import { readUserId, saveEndedCall, storeTurns } from './session/pendingSaves';
import { executeToolCall } from './tools/executeToolCall';

/** If a short response takes longer, the connection is too slow for a conversation. */
const SERVICE_TIMEOUT_MS = 4000;

/**
 * Built once when the module loads, so engines created here share it.
 */
const REAL_WORLD: GeminiWorld = {
  clock: realClock,
  createId: randomUuid,

  microphone: pcmMicrophone,
  openPlayer: openPcmPlayer,
  openSocket,
  // The time limit is bound here, so the engine simply gets a yes or no.
  isServiceReachable: () => isServiceReachable(SERVICE_TIMEOUT_MS),
  onBackOnline,
  callAudio,
  haptics,
  screenBroadcast,
  liveActivity,
  onActivityAction: registerLiveActivityActionHandler,
  // Passes on only the change to active: when `isActive` is false, `&&` stops before the listener
  // is called.
  onForeground: (listener) => onForegroundChange((isActive) => isActive && listener()),
  timezone: deviceTimezone,

  service: {
    createGeminiLiveSession,
    bootstrapLiveChat,
    fetchGeminiLiveContext,
    endGeminiLiveSession,
    saveEndedCall,
    storeTurns,
    executeToolCall,
  },
  createTaskBridge: createVoiceHarnessBridge,

  readUserId,
  // A failed lookup counts as a correction of 0, so the turns then keep the device's own time.
  findClockCorrection: () => findClockCorrection().catch(() => 0),
  locale: { snapshot: getRequestUiLocale, subscribe: shownLocale.subscribe },
  profileVoice: {
    // Reads the cached user data without fetching it. Null means that the data isn't loaded yet or
    // that the profile has no voice, and `applyProfileVoice` then changes nothing.
    snapshot: () =>
      queryClient.getQueryData<UserInitPayload>(queryKeys.userInit)?.profile.gemini_live_voice ?? null,
    // Reports events of the whole query cache, not just of the user's entry, so a listener must
    // compare the snapshot to see whether the voice has changed.
    subscribe: (listener) => queryClient.getQueryCache().subscribe(listener),
  },
};

/** Load this module lazily, and call the engine's `dispose` at the end. */
export const createGeminiLive = (meters: LiveMeters): LiveVoiceEngine =>
  createGeminiEngine(meters, REAL_WORLD);
