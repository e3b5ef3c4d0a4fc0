import { patch, type Stop } from '@/services/watchStores';
import type { Gemini } from './gemini';

export const METER_INTERVAL_MS = 80;
/** Lower levels are rounded to 0, which has been published already. */
const SILENCE = 0.01;

const toQuarters = (peak: number) => Math.round(peak * 4) / 4;

/** Publishes the `peaks` in quarter steps, and lets them fall over time. */
export function runMeters({ peaks, meters, world }: Gemini): Stop {
  const stop = world.clock.every(METER_INTERVAL_MS, () => {
    if (peaks.input < SILENCE && peaks.output < SILENCE) return;
    patch(meters.levels, { inputLevel: toQuarters(peaks.input), outputLevel: toQuarters(peaks.output) });
    peaks.input *= 0.78;
    peaks.output *= 0.82;
  });

  return () => {
    stop();
    Object.assign(peaks, { input: 0, output: 0 });
    meters.voiceOrbMicRef.current = 0;
    meters.voiceOrbOutRef.current = 0;
    patch(meters.levels, { inputLevel: 0, outputLevel: 0 });
  };
}
