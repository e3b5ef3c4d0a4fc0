import { useEffect, useEffectEvent } from 'react';
import {
  cancelAnimation,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { lookFor } from '../data/orbLook';
import { readRawLevels, type VoiceOrbProps } from '../data/orbProps';
import { clamp01, createMicLevelNormaliser, LEVEL_SAMPLE_MS, peakHold } from '../data/voiceLevels';

const animateTo = (duration: number, target: number) => withTiming(target, { duration });

/** The animated values of `VoiceOrbLite`. This hook only sets their targets, and the animation thread does the rest. */
export function useOrbValues(props: VoiceOrbProps) {
  const { mode, active = true, reduceMotion, silenceMic, silenceOut, levelMicRef, levelOutRef } = props;
  const { presence: fullPresence, breathPeriod } = lookFor(mode);
  const isMoving = active && !reduceMotion;
  const presence = useSharedValue(fullPresence);
  const breath = useSharedValue(0);
  // How loud the voices are.
  const energy = useSharedValue(0);
  // A short pulse when a voice gets louder.
  const onset = useSharedValue(0);
  const readLevelProps = useEffectEvent(() => ({ mic: props.mic, out: props.out }));

  // After an error, the orb stops moving but stays visible, as it is the button for trying again.
  const shownPresence = active || mode === 'error' ? fullPresence : 0;
  useEffect(() => presence.set(animateTo(220, shownPresence)), [presence, shownPresence]);

  useEffect(() => {
    // `breathPeriod` is in seconds.
    const halfMs = breathPeriod * 500;
    breath.set(
      isMoving ? withRepeat(withSequence(animateTo(halfMs, 1), animateTo(halfMs, 0)), -1) : animateTo(200, 0),
    );
    return () => cancelAnimation(breath);
  }, [breath, isMoving, breathPeriod]);

  useEffect(() => {
    if (!isMoving) {
      energy.set(animateTo(200, 0));
      onset.set(0);
      return;
    }
    const normaliser = createMicLevelNormaliser();
    const last = { mic: 0, out: 0, level: 0 };
    const timer = setInterval(() => {
      const raw = readRawLevels({ ...readLevelProps(), silenceMic, silenceOut, levelMicRef, levelOutRef });
      last.mic = peakHold(last.mic, raw.mic, LEVEL_SAMPLE_MS / 1000);
      last.out = peakHold(last.out, raw.out, LEVEL_SAMPLE_MS / 1000);
      const level = clamp01(Math.max(normaliser.push(last.mic), last.out));
      energy.set(animateTo(level > last.level ? 38 : 160, level));
      if (level - last.level > 0.16) onset.set(withSequence(animateTo(60, 1), animateTo(260, 0)));
      last.level = level;
    }, LEVEL_SAMPLE_MS);
    return () => clearInterval(timer);
  }, [energy, onset, isMoving, silenceMic, silenceOut, levelMicRef, levelOutRef]);

  return { presence, breath, energy, onset };
}
