/*
 * Draws a burst of 50 falling particles over the top of the page, or nothing when reduced motion
 * is on. Each particle's look and path are calculated from its index alone, and its path is turned
 * into key frames that MotionView plays. The layer ignores touches, so the controls beneath it
 * stay usable.
 */
import { StyleSheet, View } from 'react-native';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

const HEIGHT = 500;
const SPREAD = 340;
/**
 * Gives 26 poses, one every 4% of the fall, counting both ends.
 */
const KEY_FRAMES = 25;

const COLORS = [
  '#22c55e',
  '#3b82f6',
  '#8b5cf6',
  '#ec4899',
  '#f59e0b',
  '#ef4444',
  '#14b8a6',
  '#f97316',
  '#6366f1',
  '#84cc16',
];

/** Eases from 0 to 1 between the times `from` and `to`. */
const eased = (ms: number, from: number, to: number) =>
  (1 - Math.cos(Math.PI * Math.min(1, Math.max(0, (ms - from) / (to - from))))) / 2;

/**
 * Two decimals keep the frame strings short and turn tiny floating-point remainders into 0 instead
 * of exponent notation.
 */
const round = (value: number) => Math.round(value * 100) / 100;

/**
 * `place` is 0 at the left and 1 at the right. Many frames are calculated, because the movements have different
 * timings.
 */
function fallingMotion(place: number, delayMs: number, tilt: number) {
  // Particles further right fall and flip more slowly: place 0.5 gives a fall of 3250 ms and 500
  // ms per half flip.
  const fallMs = Math.round(2500 + 1500 * place);
  const flipMs = 400 + 200 * place;

  // The translations come first in the list, so the turning and scaling after them do not bend the
  // path. The size grows to 1.2 in the first 200 ms and then shrinks to 0.8. Sideways movement
  // runs outwards from the middle, up to 150 either way.
  function poseAt(ms: number) {
    const fallen = eased(ms, 0, fallMs);
    const transform = [
      `translateY(${round(-50 + (HEIGHT + 50) * fallen)}px)`,
      `translateX(${round((place - 0.5) * 300 * fallen)}px)`,
      `scale(${round(1 + 0.2 * eased(ms, 0, 200) - 0.4 * eased(ms, 200, fallMs))})`,
      `rotate(${round(tilt + (360 + 720 * place) * eased(ms, 0, 0.8 * fallMs))}deg)`,
      `rotateX(${round(90 - 90 * Math.cos((Math.PI * ms) / flipMs))}deg)`,
    ];
    return { opacity: round(1 - eased(ms, 0.6 * fallMs, fallMs)), transform: transform.join(' ') };
  }

  // The easing is already contained in the poses, so playback between them must be linear.
  const percents = Array.from({ length: KEY_FRAMES + 1 }, (_, frame) => (frame * 100) / KEY_FRAMES);
  return defineMotion({
    frames: Object.fromEntries(percents.map((percent) => [`${percent}%`, poseAt((fallMs * percent) / 100)])),
    animationDuration: `${fallMs}ms`,
    animationDelay: `${delayMs}ms`,
    animationTimingFunction: 'linear',
  });
}

const SHAPES = ['square', 'circle', 'rectangle', 'star'];

/** Scatters the particles in the same way each time. */
function makeParticle(_: unknown, index: number) {
  // 53 and 340 share no factor, so the 50 offsets all differ: index 7 gives 371 % 340 = 31. The
  // sizes run from 8 to 15.9. A star is a square that starts at a tilt of 45 degrees.
  const offset = (53 * index) % SPREAD;
  const size = 8 + ((37 * index) % 80) / 10;
  const shape = SHAPES[(7 * index) % SHAPES.length];
  return {
    index,
    motion: fallingMotion(offset / SPREAD, 30 * index, shape === 'star' ? 45 : 0),
    look: {
      left: offset + 10,
      width: shape === 'rectangle' ? size / 2 : size,
      height: shape === 'rectangle' ? size * 1.5 : size,
      borderRadius: shape === 'circle' ? size / 2 : 2,
      backgroundColor: COLORS[index % COLORS.length],
    },
  };
}

export function SuccessConfetti() {
  if (useReduceMotion()) return null;
  return (
    <View aria-hidden style={styles.layer}>
      {Array.from({ length: 50 }, makeParticle).map(({ index, motion, look }) => (
        <MotionView key={index} motion={motion} style={[styles.particle, look]} />
      ))}
    </View>
  );
}

/**
 * A particle's own opacity is 0, so it is visible only through the frames of its motion. The
 * clipping hides the start of the fall, 50 above the layer.
 */
const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: HEIGHT,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  particle: { position: 'absolute', top: 0, opacity: 0 },
});
