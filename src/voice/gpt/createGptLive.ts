/*
 * Connects the GPT engine to the real device and service: the clock, ids, time zone, audio,
 * WebRTC, service requests and task bridge are handed over as one object, which the engine's tests
 * fill with fakes.
 */
import { callAudio } from '@/services/device/liveAudio/callAudio';
import { loadWebRTC } from '@/services/device/liveAudio/webRtc';
import { randomUuid } from '@/services/device/system/randomUuid';
import { deviceTimezone } from '@/services/device/system/timezone';
import { bootstrapLiveChat } from '@/voice/engine/bootstrapLiveChat';
import { realClock } from '@/voice/engine/clock';
import type { LiveMeters } from '@/voice/engine/liveVoice';
import { createVoiceHarnessBridge } from '@/voice/tasks/createVoiceHarnessBridge';
import { createGptEngine } from './gptEngine';
import {
  decideGPTLiveDelegation,
  endGPTLiveSession,
  openGPTLiveSession,
  postGPTLiveSources,
  postTypedText,
} from './gptLiveApi';

/**
 * Only the meters come from the caller. Anything added here needs a counterpart in the `setUp` of
 * the tests.
 */
export const createGptLive = (meters: LiveMeters) =>
  createGptEngine(meters, {
    clock: realClock,
    createId: randomUuid,
    timezone: deviceTimezone,
    loadWebRTC,
    callAudio,
    service: {
      openGPTLiveSession,
      endGPTLiveSession,
      postGPTLiveSources,
      postTypedText,
      decideGPTLiveDelegation,
      bootstrapLiveChat,
    },
    createTaskBridge: createVoiceHarnessBridge,
  });
