import type { OrbMode } from './orbProps';

/**
 * How the orb without a shader looks in a mode. All values but the period (in seconds) are from 0 to 1:
 * - `drain`, `colorMix`, `alert`: how grey, cool and yellow it is
 * - `presence`, `halo`: the opacity of the orb, and of the glow around it
 * - `breathDepth`, `energyDepth`: how much its breath and the voices enlarge it
 */
type Row = [
  drain: number,
  colorMix: number,
  alert: number,
  presence: number,
  breathDepth: number,
  energyDepth: number,
  halo: number,
  breathPeriod: number,
];

const BUSY: Row = [0.25, 0.35, 0, 0.94, 0.026, 0.14, 0.2, 1.5];

const LOOKS: Record<OrbMode, Row> = {
  speaking: [0, 0, 0, 1, 0.012, 0.24, 0.34, 2],
  listening: [0, 1, 0, 1, 0.014, 0.15, 0.26, 2.6],
  thinking: BUSY,
  working: BUSY,
  awaiting: [0.1, 0.2, 1, 1, 0.03, 0.12, 0.36, 1.2],
  muted: [0.85, 0.5, 0, 0.72, 0.008, 0.14, 0.1, 3.4],
  error: [0.4, 0, 0.85, 0.9, 0.01, 0.06, 0.3, 2.8],
  connecting: [0.65, 0.4, 0, 0.78, 0.03, 0.06, 0.14, 1.3],
  idle: [0.45, 0.3, 0, 0.86, 0.016, 0.07, 0.16, 3.2],
};

export function lookFor(mode: OrbMode) {
  const [drain, colorMix, alert, presence, breathDepth, energyDepth, halo, breathPeriod] = LOOKS[mode];
  return { drain, colorMix, alert, presence, breathDepth, energyDepth, halo, breathPeriod };
}
