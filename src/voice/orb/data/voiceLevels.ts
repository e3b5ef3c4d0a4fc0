// `mic` is the user's voice, and `out` the model's. Levels are from 0 to 1, and times in seconds, unless a name ends in
// MS.

export const LEVEL_SAMPLE_MS = 33;
export const DEFAULT_STEP = 1 / 60;
export const MAX_STEP = 0.1;

export const clamp01 = (value: number) => (Number.isFinite(value) ? Math.min(1, Math.max(0, value)) : 0);

/** Moves a value toward its target, equally fast at any frame rate. After `tau` seconds, a third of the way is left. */
export const approach = (value: number, target: number, dt: number, tau: number) =>
  value + (target - value) * (1 - Math.exp(-dt / tau));

/** Rises at once and falls slowly. */
export function peakHold(held: number, value: number, dt: number, release = 0.1) {
  if (!Number.isFinite(value)) return held;
  return value > held ? value : approach(held, value, dt, release);
}

const SILENCE = 0.0015;
const RECENT_SAMPLES = 96;
/** The 18th highest of the recent samples counts as their peak, so that a few loud sounds don't matter. */
const CEILING_RANK = 18;
/** Higher levels are compressed, so that none exceeds 1. */
const KNEE = 0.85;

/** Moves a value toward its target by a share of the distance. */
const follow = (value: number, target: number, rising: number, falling: number) =>
  value + (target - value) * (target > value ? rising : falling);

/**
 * Scales the levels so that quiet and loud microphones move the orb alike: background noise (`floor`) becomes 0, and a
 * voice (`reference`) about 1. The rates are for one sample every `LEVEL_SAMPLE_MS`.
 */
export function createMicLevelNormaliser() {
  const recent = new Float64Array(RECENT_SAMPLES);
  const sorted = new Float64Array(RECENT_SAMPLES);
  let written = 0;
  // `floor` rises slowly and falls fast. `reference` does the opposite.
  let range: { floor: number; reference: number } | null = null;
  // The recent peak after scaling.
  let ceiling = 1;

  function recentPeak(level: number) {
    recent[written++ % RECENT_SAMPLES] = level;
    const count = Math.min(written, RECENT_SAMPLES);
    sorted.set(recent);
    return sorted.subarray(0, count).sort()[Math.max(0, count - CEILING_RANK)] ?? 0;
  }

  return {
    push(raw: number) {
      const level = Number.isFinite(raw) ? Math.max(0, raw) : 0;
      if (range) {
        range.reference = follow(range.reference, level, 0.1, 0.01);
        range.floor = follow(range.floor, level, 0.0015, 0.08);
      } else if (level < SILENCE) return 0;
      else range = { floor: level, reference: level };

      const { floor, reference } = range;
      const isOnlyNoise = level < SILENCE || floor <= 0 || reference < 1.2 * floor;
      if (isOnlyNoise) {
        ceiling = Math.max(1, follow(ceiling, 1, 0.02, 0.02));
        return 0;
      }
      // At least a part of `floor`, so that a quiet voice doesn't magnify the noise.
      const voiceRange = Math.max(reference - floor, 0.45 * floor, 1e-6);
      const scaled = Math.max(0, (level - floor) / voiceRange);
      ceiling = Math.max(1, follow(ceiling, recentPeak(scaled), 0.08, 0.02));
      const share = scaled / ceiling;
      return share <= KNEE ? share : approach(KNEE, 1, share - KNEE, 1 - KNEE);
    },
  };
}

export type VoiceBands = { low: number; mid: number; high: number };

export const emptyVoiceLevels = () => ({
  mic: 0,
  out: 0,
  outTalking: false,
  dt: DEFAULT_STEP,
  micBands: { low: 0, mid: 0, high: 0 },
  outBands: { low: 0, mid: 0, high: 0 },
  /** A short pulse when the louder of the two levels rises. */
  onset: 0,
  /** The slow average of the louder level. */
  arousal: 0,
  /** 1 when the user starts to talk over the model. */
  bargeIn: 0,
});

export type VoiceLevels = ReturnType<typeof emptyVoiceLevels>;

/** Uses fixed shares instead of analysing the spectrum. */
function fillBands(bands: VoiceBands, level: number) {
  bands.low = 0.85 * level;
  bands.mid = 0.7 * level;
  bands.high = 0.45 * level;
}

/** Call `update` once a frame. It returns the same object each time. */
export function createLevelSynth() {
  const levels = emptyVoiceLevels();
  let envelope = 0;
  let wasTalking = false;

  return {
    update(mic: number, out: number, step: number): VoiceLevels {
      const dt = Number.isFinite(step) ? Math.min(MAX_STEP, Math.max(0, step)) : DEFAULT_STEP;
      levels.dt = dt;
      levels.mic = clamp01(mic);
      levels.out = clamp01(out);
      levels.outTalking = levels.out > 0.02;
      fillBands(levels.micBands, levels.mic);
      fillBands(levels.outBands, levels.out);

      const peak = Math.max(levels.mic, levels.out);
      envelope = approach(envelope, peak, dt, 0.28);
      levels.onset = Math.max(clamp01((peak - envelope) * 3.4), approach(levels.onset, 0, dt, 0.12));
      levels.arousal = approach(levels.arousal, peak, dt, 2);

      const isTalking = levels.mic > 0.32;
      levels.bargeIn =
        isTalking && !wasTalking && levels.outTalking ? 1 : approach(levels.bargeIn, 0, dt, 0.7);
      wasTalking = isTalking;
      return levels;
    },
  };
}
