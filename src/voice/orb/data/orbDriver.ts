import { type OrbPose, targetsFor } from './orbPoses';
import type { OrbMode } from './orbProps';
import { approach, clamp01, DEFAULT_STEP, MAX_STEP, type VoiceLevels } from './voiceLevels';

/** Adds three waves with different periods, so that one breath isn't like the next. */
const breathAt = (phase: number) =>
  0.55 * Math.sin(0.31 * phase) + 0.3 * Math.sin(0.53 * phase + 1.7) + 0.15 * Math.sin(0.87 * phase + 4.1);

const CHANGE_PULSE_SECONDS = 0.32;
const IGNITION_SECONDS = 0.9;

const startingFrame = () => ({
  // The fields of `OrbPose`, such as `halo` (the glow around the orb) and `warp` (the distortion of the light inside).
  ...targetsFor('idle'),
  scale: 1,
  /** How loud the voices are. */
  energy: 0,
  /** A short pulse when a voice gets louder. */
  onset: 0,
  /** The strength of the voice's low, middle and high tones. */
  low: 0,
  mid: 0,
  high: 0,
  /** 1 while the user talks, which turns the orb toward its cool colour. */
  colorMix: 0,
  /** How far the model's speech shifts the colours. */
  speechTint: 0,
  /** The orb's own time, which is slower in calm modes. */
  phase: 0,
});

export type OrbFrame = ReturnType<typeof startingFrame>;

/**
 * Turns the mode and the voice levels into motion: `frame` is the `pose` of the mode, changed by the voices.
 * `energyGain`: how much a voice makes the orb grow. `energyTau`: how slowly, in seconds. `update` always returns the
 * same object.
 */
export function createOrbDriver(energyGain: number, energyTau: number) {
  const pose = targetsFor('idle');
  const fields = Object.keys(pose) as (keyof OrbPose)[];
  const frame = startingFrame();
  let state: { mode: OrbMode; target: OrbPose; seconds: number } | null = null;
  // 1 when the mode changes, and then falls to 0.
  let changePulse = 0;
  // Both are 1 while the voice is heard, and fall slowly, so that short pauses don't count.
  let micHold = 0;
  let outHold = 0;

  function followVoices(mode: OrbMode, levels: VoiceLevels, dt: number) {
    const out = mode === 'speaking' ? levels.out : 0;
    const mic = mode === 'muted' ? 0 : levels.mic;
    micHold = mic > 0.16 ? 1 : approach(micHold, 0, dt, 0.55);
    outHold = out > 0.08 ? 1 : approach(outHold, 0, dt, 0.55);

    const wasJustHeard = (hold: number) => hold > 0.35;
    const isUserTalking = wasJustHeard(micHold) && !wasJustHeard(outHold);
    frame.colorMix = approach(frame.colorMix, Number(isUserTalking), dt, levels.bargeIn > 0.2 ? 0.09 : 0.25);
    frame.energy = approach(frame.energy, Math.max(out, 0.9 * mic), dt, energyTau);
    const tint = Math.sqrt(out) * (0.72 + 0.12 * Math.sin(0.65 * frame.phase));
    frame.speechTint = approach(frame.speechTint, tint, dt, 0.4);
    frame.onset = levels.onset;
    Object.assign(frame, out > mic ? levels.outBands : levels.micBands);
  }

  return {
    update(mode: OrbMode, levels: VoiceLevels): OrbFrame {
      const dt = Math.min(levels.dt || DEFAULT_STEP, MAX_STEP);
      if (state?.mode !== mode) {
        changePulse = state ? 1 : 0;
        state = { mode, target: targetsFor(mode), seconds: 0 };
      }
      state.seconds += dt;
      changePulse = Math.max(0, changePulse - dt / CHANGE_PULSE_SECONDS);
      for (const field of fields) pose[field] = approach(pose[field], state.target[field], dt, 0.22);
      Object.assign(frame, pose);

      followVoices(mode, levels, dt);
      frame.phase += dt * pose.flow * (1 - 0.94 * pose.freeze);

      // A new mode makes the orb swell for a moment, or contract if it is "thinking".
      const isThinking = mode === 'thinking';
      const breath = breathAt(frame.phase) * pose.breathAmount;
      const voice = frame.energy * energyGain + 0.045 * frame.low + 0.03 * frame.onset;
      frame.scale = pose.bodyScale * (1 + breath + voice) * (1 + changePulse * (isThinking ? -0.03 : 0.012));
      frame.warp = pose.warp * (1 + 0.35 * frame.mid) * (1 + changePulse * (isThinking ? 0.8 : 0.25));
      frame.halo = pose.halo * (0.72 + 0.55 * levels.arousal);
      frame.ignite = pose.ignite * (1 - clamp01(state.seconds / IGNITION_SECONDS)) ** 3;
      return frame;
    },
  };
}
