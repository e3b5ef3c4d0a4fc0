import type { SessionCloseEvent } from 'openai/resources/live/live';
import { currentCopy } from '@/i18n/copy';
import { createTaskQueue } from '@/services/taskQueue';
import { patch, stopAll } from '@/services/watchStores';
import type { GptLive, GptLiveCall } from './gptLive';
import { gptLiveTexts } from './gptLiveTexts.copy';

// How a GPT-Live call begins and ends. Its phase is open → closed, or after a hang-up, open → ending → closed.

export const gptText = (text: keyof ReturnType<typeof gptLiveTexts>) => currentCopy(gptLiveTexts)[text];

/** Drops errors that arrive after the call has ended, as the next call would show them. */
export function showError(call: GptLiveCall, error: string) {
  if (call.phase === 'open') patch(call.engine.state, { error });
}

export const createCall = (engine: GptLive): GptLiveCall => ({
  engine,
  conversation: engine.shownConversation,
  openingChat: null,
  phase: 'open',
  closing: new AbortController(),
  stops: [],
  waitingEvents: [],
  sessionId: null,
  oneAtATime: createTaskQueue(),
  startedAt: { byService: 0, byDevice: 0 },
  fragments: [],
  addedTurns: [],
  textAlertCloser: new AbortController(),
  lastInputEndMs: -Infinity,
  operational: [],
  waitingRequests: new Map(),
  lastHeardAt: 0,
  isInterrupted: false,
  seenDelegations: new Set(),
  delegation: null,
  userRevision: 0,
});

export function showLevels({ meters }: GptLive, inputLevel: number, outputLevel: number) {
  meters.voiceOrbMicRef.current = inputLevel;
  meters.voiceOrbOutRef.current = outputLevel;
  patch(meters.levels, { inputLevel, outputLevel });
}

/** Stops the call for the user, who can still see its turns and error. */
function releaseCall(call: GptLiveCall) {
  const { engine } = call;
  if (engine.call !== call) return;
  engine.call = null;
  stopAll(call.stops)();
  call.tasks?.close();
  call.microphone?.stop();
  call.delegation?.abort();
  void engine.world.callAudio.leave();
  showLevels(engine, 0, 0);
  patch(engine.state, {
    connectionState: 'disconnected',
    // Otherwise, the next call would look muted until `connect` resets these.
    isMicMuted: false,
    isMuted: false,
    isMicActive: false,
    isModelSpeaking: false,
    isWaiting: false,
    voiceActiveTask: null,
    settings: { ...engine.state.snapshot().settings, attachments: [] },
  });
}

/** Ends the call at once for the user, then tells the service. */
export async function hangUp(call: GptLiveCall) {
  if (call.phase !== 'open') return;
  call.phase = 'ending';
  call.peer?.setSpeakerEnabled(false);
  releaseCall(call);
  try {
    call.peer?.send(JSON.stringify({ type: 'session.close' } satisfies SessionCloseEvent));
  } catch {
    // The request below also ends the session.
  }
  if (call.sessionId) await call.engine.world.service.endGPTLiveSession(call.sessionId);
  closeCall(call);
}

export function closeCall(call: GptLiveCall) {
  if (call.phase === 'closed') return;
  call.phase = 'closed';
  releaseCall(call);
  call.peer?.close();
  // Ends the service's stream, and a running `connect`.
  call.closing.abort();
}

export const isReplaced = (call: GptLiveCall) => call.engine.call !== null && call.engine.call !== call;
