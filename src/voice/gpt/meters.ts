import { patch } from '@/services/watchStores';
import { showLevels } from './callLife';
import { makeRequests } from './channel';
import type { GptLiveCall } from './gptLive';

const METER_MS = 150;
const SPEAKING_LEVEL = 0.008;
/** Between two words the model is silent as well. */
const PAUSE_MS = 800;

export function startMeters(call: GptLiveCall) {
  const { engine } = call;
  const { clock } = engine.world;

  async function measure() {
    const levels = await call.peer?.readLevels().catch(() => null);
    if (!levels || call.phase !== 'open') return;
    const output = engine.state.snapshot().isMuted ? 0 : levels.output;
    showLevels(engine, levels.input, output);
    patch(engine.state, { isModelSpeaking: output > SPEAKING_LEVEL });
    if (output > SPEAKING_LEVEL) call.lastHeardAt = clock.now();
    else if (clock.now() - call.lastHeardAt > PAUSE_MS) makeRequests(call);
  }
  const count = () =>
    patch(engine.state, { sessionElapsed: Math.floor((clock.now() - call.startedAt.here) / 1000) });
  call.stops.push(clock.every(METER_MS, measure), clock.every(1000, count));
}
