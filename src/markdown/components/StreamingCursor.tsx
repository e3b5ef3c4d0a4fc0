/*
 * Draws a thin bar in the primary colour that pulses, or gets no motion if the user prefers less
 * of it. Screen readers skip the bar.
 */
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { MotionView } from '@/ui/motion/MotionView';
import { pulseOpacity } from '@/ui/motion/pulseOpacity';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

/**
 * Created once outside the component, so that each render passes the same motion object.
 */
const blinking = pulseOpacity(1, 0.15, 480);

/** Blinks at the end of a reply that is still being written. */
export function StreamingCursor() {
  const { colors } = useTheme();
  const isCalm = useReduceMotion();
  return (
    <MotionView
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      motion={isCalm ? null : blinking}
      style={[styles.cursor, { backgroundColor: colors.primary }]}
    />
  );
}

const styles = StyleSheet.create({
  cursor: { alignSelf: 'flex-start', width: 2, height: 18, borderRadius: 1, marginLeft: 2, marginTop: 2 },
});
