/*
 * Draws a grey placeholder box that either fades in and out or has a band of light sweeping across
 * it. The outer view carries the pulse, and the band is a child that exists only while the box
 * doesn't pulse, so the two never run together.
 */
import { type DimensionValue, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { defineMotion, MotionView } from './motion/MotionView';
import { pulseOpacity } from './motion/pulseOpacity';
import { useReduceMotion } from './motion/useReduceMotion';

type SkeletonBoxProps = {
  width?: DimensionValue;
  height?: number;
  borderRadius?: number;
  variant?: 'shimmer' | 'pulse';
  style?: StyleProp<ViewStyle>;
};

/**
 * The band is as wide as the box, so it starts just outside the left edge and ends just outside
 * the right one.
 */
const sweep = defineMotion({
  frames: { from: { transform: 'translateX(-100%)' }, to: { transform: 'translateX(100%)' } },
  animationDuration: '1400ms',
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
});
/** The animation of placeholders, also for those with other shapes. */
export const skeletonPulse = pulseOpacity(0.3, 0.7, 800);

export function SkeletonBox(props: SkeletonBoxProps) {
  const { width = '100%', height = 16, borderRadius = 8, variant = 'shimmer', style } = props;
  const { colors, colorMode } = useTheme();
  // The hook stands first so that it runs on every render. After `||`, it would be skipped for
  // `pulse`, which breaks the rules of hooks.
  const pulses = useReduceMotion() || variant === 'pulse';
  // White at no opacity for both ends of the band, and for its middle 0.08 in dark mode or 0.55
  // otherwise.
  const [clear, light] = [0, colorMode === 'dark' ? 0.08 : 0.55].map((alpha) => withAlpha('#ffffff', alpha));
  const band = backgroundGradient(`linear-gradient(to right, ${clear}, ${light}, ${clear})`);

  return (
    <MotionView
      motion={pulses ? skeletonPulse : null}
      style={[styles.box, { width, height, borderRadius, backgroundColor: colors.muted }, style]}
    >
      {!pulses && <MotionView motion={sweep} style={[StyleSheet.absoluteFill, band]} />}
    </MotionView>
  );
}

/**
 * Clips the band while it is outside the box, and at the rounded corners.
 */
const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
