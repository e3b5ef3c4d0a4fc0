import type { OrbMode } from './orbProps';

const PLAIN_POSE = {
  presence: 1,
  chroma: 1,
  bodyScale: 1,
  breathAmount: 0.02,
  focus: 0,
  flow: 1,
  warp: 1,
  rim: 0.5,
  halo: 0.5,
  ring: 0,
  satellite: 0,
  alert: 0,
  ignite: 0,
  extinguish: 0,
  freeze: 0,
};

/**
 * The orb's look in a mode:
 * - `presence`, `chroma`: opacity and saturation
 * - `focus`, `flow`, `warp`: the twist, speed and distortion of the light inside
 * - `rim`, `halo`: light at the edge, and the glow around the orb
 * - `ring`, `satellite`: an arc or a small ball that circles the orb
 * - `ignite`, `extinguish`: a flash at the mode's start, and a darker body
 * - `alert`, `freeze`: the colour of an alert, and almost no motion
 */
export type OrbPose = typeof PLAIN_POSE;

const POSES: Record<OrbMode, Partial<OrbPose>> = {
  idle: {
    presence: 0.6,
    chroma: 0.6,
    bodyScale: 0.96,
    breathAmount: 0.012,
    focus: 0.1,
    flow: 0.5,
    warp: 0.6,
    rim: 0.3,
    halo: 0.3,
  },
  connecting: {
    presence: 0.8,
    chroma: 0.45,
    bodyScale: 0.9,
    breathAmount: 0.008,
    flow: 0.5,
    warp: 0.4,
    rim: 0.3,
    halo: 0.4,
    ring: 1,
    ignite: 1,
  },
  listening: { breathAmount: 0.009, focus: 0.15, halo: 0.6 },
  thinking: {
    chroma: 1.15,
    bodyScale: 0.96,
    breathAmount: 0.01,
    focus: 1,
    flow: 1.1,
    warp: 1.2,
    rim: 0.62,
    halo: 0.75,
  },
  speaking: {
    chroma: 1.1,
    bodyScale: 1.02,
    breathAmount: 0.01,
    focus: 0.15,
    flow: 1.6,
    warp: 1.15,
    rim: 0.85,
    halo: 1,
  },
  working: { breathAmount: 0.008, focus: 0.3, flow: 1.3, rim: 0.55, halo: 0.8, satellite: 1 },
  awaiting: {
    chroma: 0.9,
    breathAmount: 0.004,
    focus: 0.2,
    flow: 0.12,
    warp: 0.5,
    rim: 0.7,
    halo: 0.6,
    satellite: 1,
    alert: 1,
    freeze: 1,
  },
  muted: {
    presence: 0.92,
    chroma: 0,
    bodyScale: 0.98,
    breathAmount: 0.008,
    focus: 0.1,
    flow: 0.15,
    warp: 0.4,
    rim: 0.42,
    halo: 0.35,
  },
  error: {
    presence: 0.7,
    chroma: 0.25,
    bodyScale: 0.95,
    breathAmount: 0,
    flow: 0.05,
    warp: 0.2,
    rim: 0.3,
    halo: 0.1,
    extinguish: 1,
    freeze: 1,
  },
};

export const targetsFor = (mode: OrbMode): OrbPose => ({ ...PLAIN_POSE, ...POSES[mode] });
