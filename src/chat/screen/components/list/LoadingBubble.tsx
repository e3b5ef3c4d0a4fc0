/*
 * Shows an italic status line that fades in and out. One trailing `…` is cut off before another is
 * added, so `Searching` and `Searching…` both appear as `Searching…`, and callers needn't care
 * which form their text has. With reduced motion, the fades are shorter: 120 ms instead of 260.
 */
import { StyleSheet } from 'react-native';
import Animated, { Easing, FadeIn, FadeOut } from 'react-native-reanimated';
import { Text } from '@/ui/controls/Text';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

/** A line below the conversation that says what the app is working on or waiting for. */
export function LoadingBubble({ statusText }: { statusText: string }) {
  const isMotionReduced = useReduceMotion();
  return (
    <Animated.View
      entering={isMotionReduced ? FadeIn.duration(120) : FadeIn.duration(260).easing(Easing.out(Easing.quad))}
      exiting={isMotionReduced ? FadeOut.duration(120) : FadeOut.duration(260).easing(Easing.in(Easing.quad))}
    >
      <Text role="status" size={14} color="mutedForeground" style={styles.text}>
        {`${statusText.replace(/…$/, '')}…`}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ text: { fontStyle: 'italic', paddingBottom: 16 } });
