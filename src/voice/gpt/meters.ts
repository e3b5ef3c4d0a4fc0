/*
 * Measures a call's sound every 150 ms to update the levels and `isModelSpeaking`, and counts its
 * seconds. Silence also triggers the requests that wait for the model to finish.
 */
import { patch } from '@/services/watchStores';
import { showLevels } from './callLife';
import { sayWaitingRequests } from './channel';
import type { GptLiveCall } from './gptLive';

const METER_MS = 150;
const SPEAKING_LEVEL = 0.008;
/** The model still counts as speaking for this long after its last sound, as it pauses between words. */
const PAUSE_MS = 800;

export function startMeters(call: GptLiveCall) {
  const { engine } = call;
  const { clock } = engine.world;

  async function measure() {
    const levels = await call.peer?.readLevels().catch(() => null);
    // A failed reading is skipped, and the call may have ended during the wait.
    if (!levels || call.phase !== 'open') return;
    const { isMuted: isSpeakerOff } = engine.state.snapshot();
    const output = isSpeakerOff ? 0 : levels.output;
    showLevels(engine, levels.input, output);
    const isHeard = output > SPEAKING_LEVEL;
    if (isHeard) call.lastHeardAt = clock.now();
    // If last heard at 1000 ms, the model counts as pausing until 1800 ms.
    const wasJustHeard = clock.now() - call.lastHeardAt <= PAUSE_MS;
    const isPausing = wasJustHeard && !isSpeakerOff && !call.isInterrupted;
    patch(engine.state, { isModelSpeaking: isHeard || isPausing });
    if (wasJustHeard) return;
    call.isInterrupted = false;
    sayWaitingRequests(call);
  }
  const updateElapsed = () =>
    patch(engine.state, { sessionElapsed: Math.floor((clock.now() - call.startedAt.byDevice) / 1000) });
  // Both timers stop with the call.
  call.stops.push(clock.every(METER_MS, measure), clock.every(1000, updateElapsed));
}
