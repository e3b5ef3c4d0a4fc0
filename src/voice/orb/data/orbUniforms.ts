import { oklchToLinearTriple } from './oklch';
import type { OrbFrame } from './orbDriver';
import { type OrbPalette, resolveStops } from './orbPalette';

/** The side of the drawing box, in diameters of the orb's body. */
export const ORB_BOX_RATIO = 2.3;
/** Has no effect: the shader divides `uScale` by the same number. */
const ORB_BOX_RATIO_LEGACY = 1.9;
const ANDROID_ORB_MAX_DPR = 1.5;

/** `seed` varies the pattern of light. `size` is the diameter of the body, and `box` the side of the drawing box. */
export type OrbShape = { seed: number; size: number; box: number };

const finite = (value: number, fallback = 0) => (Number.isFinite(value) ? value : fallback);

/** Returns the values of the shader's variables, which `orbShaders` explains. */
export function packOrbUniforms(frame: OrbFrame, palette: OrbPalette, seconds: number, shape: OrbShape) {
  const { seed, size, box } = shape;
  const { colorMix, alert, speechTint } = frame;
  const stops = resolveStops(palette, { drain: 1 - Math.min(1, frame.chroma), colorMix, alert, speechTint });
  return {
    uTime: finite(frame.phase),
    uRawTime: finite(seconds),
    uScale: (finite(frame.scale, 1) * ORB_BOX_RATIO_LEGACY * size) / Math.max(1, box),
    uPresence: finite(frame.presence),
    uFocus: finite(frame.focus),
    uWarp: finite(frame.warp, 1),
    uRim: finite(frame.rim),
    uHalo: finite(frame.halo),
    uEnergy: finite(frame.energy),
    uOnset: finite(frame.onset),
    uLow: finite(frame.low),
    uMid: finite(frame.mid),
    uHigh: finite(frame.high),
    uIgnite: finite(frame.ignite),
    uExtinguish: finite(frame.extinguish),
    uAlert: finite(alert),
    uRing: finite(frame.ring),
    uSatellite: finite(frame.satellite),
    uSeed: finite(seed),
    uDetail: size >= 120 ? 1 : size >= 72 ? 0.5 : 0,
    uResolution: [box, box] as [number, number],
    uShadow: oklchToLinearTriple(stops.shadow),
    uCore: oklchToLinearTriple(stops.core),
    uLight: oklchToLinearTriple(stops.light),
    uHotspot: oklchToLinearTriple(stops.hotspot),
    uCool: oklchToLinearTriple(stops.cool),
    uRimColor: oklchToLinearTriple(stops.rim),
    uAlertColor: oklchToLinearTriple(palette.alert),
  };
}

export type OrbUniforms = ReturnType<typeof packOrbUniforms>;

/** On a dense screen, the orb is drawn smaller (`sizeDp`) and magnified by `scale`, to save time. */
export function orbSurfaceLayout(box: number, pixelRatio: number, limit = ANDROID_ORB_MAX_DPR) {
  const density = Math.max(1, pixelRatio);
  const dpr = Math.min(density, limit);
  const sizeDp = Math.max(1, Math.round((box * dpr) / density));
  return { dpr, sizeDp, scale: box / sizeDp };
}
