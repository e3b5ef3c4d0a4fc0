/*
 * Draws the two animated orbs of the onboarding, one around the microphone icon and one for the
 * time when the workspace is made. The motions are defined once, at module level, and the
 * components choose among them. If the user prefers reduced motion, they pass null instead, and
 * the static style decides what is seen. The discs lie on top of each other in the order in which
 * they are written.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { LogoIcon } from '@/ui/pictures/Logo';

/** Returns a slow pulse, and its middle state for users who prefer no motion. */
function breath(ms: number, [dim, bright]: [number, number], scale: number) {
  // `alternate` plays the frames forwards and then backwards, so a full breath takes twice `ms`,
  // such as 4.6 seconds for 2300. Without it, the disc would jump back to its first size.
  const motion = defineMotion({
    frames: {
      from: { opacity: dim, transform: 'scale(1)' },
      to: { opacity: bright, transform: `scale(${scale})` },
    },
    animationDuration: `${ms}ms`,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  });
  // For `active`, the middle is an opacity of 0.45 and a scale of 1.08.
  return { motion, halfway: { opacity: (dim + bright) / 2, transform: [{ scale: (1 + scale) / 2 }] } };
}

const BREATHS = {
  active: breath(2300, [0.3, 0.6], 1.16),
  resting: breath(2300, [0.18, 0.35], 1.07),
  generating: breath(1900, [0.25, 0.55], 1.15),
};

/** A ring that spreads while the assistant speaks. */
const PING = defineMotion({
  frames: { from: { opacity: 0.45, transform: 'scale(1)' }, to: { opacity: 0, transform: 'scale(1.5)' } },
  animationDuration: '1400ms',
  animationTimingFunction: 'ease-out',
  animationIterationCount: 'infinite',
});

/**
 * Linear, because an easing would make the ring slow down once per turn.
 */
const TURN = defineMotion({
  frames: { from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } },
  animationDuration: '1400ms',
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
});

const square = (side: number) => ({ width: side, height: side });
/**
 * Absolute, so that discs overlap and don't push each other aside; the parent centres them.
 */
const disc = (size: number) => ({ ...square(size), position: 'absolute', borderRadius: size / 2 }) as const;

type BreathingOrbProps = PropsWithChildren<{ size: number; active: boolean; speaking: boolean }>;

/** A pulsing disc behind the microphone icon. The pulse is stronger while the microphone is on (`active`). */
export function BreathingOrb({ size, active, speaking, children }: BreathingOrbProps) {
  const { primary, accentSoft } = useTheme().colors;
  const reduceMotion = useReduceMotion();
  const { motion, halfway } = active ? BREATHS.active : BREATHS.resting;
  const core = { backgroundColor: accentSoft, borderWidth: 1, borderColor: withAlpha(primary, 0.3) };

  // The square has 1.5 times the size of the disc, which is also the largest scale of `PING`. A
  // disc of 100 gets a square of 150, and the spreading ring just fits.
  return (
    <View style={[styles.centred, square(size * 1.5)]}>
      <MotionView
        motion={reduceMotion ? null : motion}
        style={[disc(size), halfway, { backgroundColor: withAlpha(primary, 0.35) }]}
      />
      {speaking && (
        <MotionView
          motion={reduceMotion ? null : PING}
          style={[disc(size), styles.ping, { borderColor: withAlpha(primary, 0.6) }]}
        />
      )}
      <View style={[disc(size), styles.centred, core]}>{children}</View>
    </View>
  );
}

const GENERATING_SIZE = 88;

/** The logo in a turning ring, while the workspace is made. */
export function GeneratingOrb() {
  const { primary, border } = useTheme().colors;
  const reduceMotion = useReduceMotion();
  const shape = disc(GENERATING_SIZE);

  // The square measures 123.2, enough for the pulse at its largest, 88 × 1.15 = 101.2. With
  // reduced motion the ring stands still, so an activity indicator shows that work goes on.
  return (
    <View style={[styles.centred, square(GENERATING_SIZE * 1.4)]}>
      <MotionView
        motion={reduceMotion ? null : BREATHS.generating.motion}
        style={[shape, { opacity: 0.25, backgroundColor: withAlpha(primary, 0.3) }]}
      />
      <MotionView
        motion={reduceMotion ? null : TURN}
        style={[shape, { borderWidth: 2, borderColor: border, borderTopColor: primary }]}
      />
      <LogoIcon size={28} color={primary} />
      {reduceMotion && (
        <View style={styles.bottom}>
          <ActivityIndicator color={primary} />
        </View>
      )}
    </View>
  );
}

/**
 * The opacity of `ping` equals the first frame of `PING`, so without motion a still ring marks
 * that the assistant is speaking.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  ping: { opacity: 0.45, borderWidth: 1.5 },
  bottom: { position: 'absolute', bottom: 0 },
});
