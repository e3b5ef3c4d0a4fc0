import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { withAlpha } from '@/theme/colors';

type WaveBarProps = {
  /** From 0 to 1. */
  amp: number;
  /** In milliseconds, so that the bars don't move as one. */
  delay: number;
  color: string;
  reduceMotion: boolean;
};

export const WaveBar = ({ amp, delay, color, reduceMotion }: WaveBarProps) => (
  <Animated.View
    style={[
      styles.bar,
      { height: Math.round(52 * amp), backgroundColor: withAlpha(color, 0.35 + 0.55 * amp) },
      reduceMotion ? styles.resting : [styles.moving, { animationDelay: delay }],
    ]}
  />
);

const styles = StyleSheet.create({
  bar: { width: 3, borderRadius: 2 },
  resting: { transform: [{ scaleY: 0.7 }] },
  moving: {
    animationName: { from: { transform: [{ scaleY: 0.35 }] }, to: { transform: [{ scaleY: 1 }] } },
    animationDuration: 1100,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationFillMode: 'backwards',
  },
});
