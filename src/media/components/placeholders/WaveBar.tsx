/*
 * Draws one bar of a sound wave that stretches and shrinks without end unless motion is reduced. A
 * greater amplitude makes it both taller and more opaque: 0.5 gives a height of 26 and an alpha of
 * 0.625.
 */
import { StyleSheet } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';

type WaveBarProps = {
  /** The bar's greatest height, from 0 to 1. */
  amplitude: number;
  /** In milliseconds. Neighbouring bars have different delays, so that they don't move together. */
  delay: number;
  color: string;
  reduceMotion: boolean;
};

/**
 * `backwards` holds the first frame, 0.35, during the delay; otherwise the bar would wait at its
 * resting 0.7 and then jump.
 */
const waveAfter = (delay: number) =>
  defineMotion({
    frames: { from: { transform: 'scaleY(0.35)' }, to: { transform: 'scaleY(1)' } },
    animationDuration: '1100ms',
    animationDelay: `${delay}ms`,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationFillMode: 'backwards',
  });

export const WaveBar = ({ amplitude, delay, color, reduceMotion }: WaveBarProps) => (
  <MotionView
    motion={reduceMotion ? null : waveAfter(delay)}
    style={[
      styles.bar,
      { height: Math.round(52 * amplitude), backgroundColor: withAlpha(color, 0.35 + 0.55 * amplitude) },
    ]}
  />
);

const styles = StyleSheet.create({
  bar: { width: 3, borderRadius: 2, transform: [{ scaleY: 0.7 }] },
});
