import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTheme } from '@/theme/ThemeProvider';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

/** Blinks where the reply goes on. */
export function StreamingCursor() {
  const { colors } = useTheme();
  const isCalm = useReduceMotion();
  return (
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.cursor, { backgroundColor: colors.primary }, !isCalm && styles.blinking]}
    />
  );
}

const styles = StyleSheet.create({
  cursor: { alignSelf: 'flex-start', width: 2, height: 18, borderRadius: 1, marginLeft: 2, marginTop: 2 },
  // As a style, so that a browser runs it without the app's help.
  blinking: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0.15 } },
    animationDuration: 480,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});
