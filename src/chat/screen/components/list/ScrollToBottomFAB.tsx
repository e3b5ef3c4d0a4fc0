/*
 * Floats a button over the bottom centre of its parent, which decides with `visible` when it is
 * shown and with `onPress` what it does. While hidden, the button isn't mounted at all, so
 * `springIn` plays again each time it appears, and it vanishes without an animation. With reduced
 * motion, it gets no animation either way.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

export function ScrollToBottomFAB({ visible, onPress }: { visible: boolean; onPress: () => void }) {
  const { colors } = useTheme();
  const { scrollToBottom } = useCopy(getIosChatChromeCopy);
  const isMotionReduced = useReduceMotion();
  // Stays below the hooks, which have to run in hidden renders too.
  if (!visible) return null;

  return (
    <MotionView motion={isMotionReduced ? null : springIn} style={styles.place}>
      <IconButton
        icon={ChevronDown}
        label={scrollToBottom}
        size={40}
        fill="primary"
        color="primaryForeground"
        haptic="lightImpact"
        feedback={styles.pressed}
        onPress={onPress}
        style={[styles.button, { borderColor: withAlpha(colors.background, 0.25) }]}
      />
    </MotionView>
  );
}

/**
 * Overshoots a little: the button grows from 80% to 103% in the first 196 ms (70% of 280), then
 * settles at 100%.
 */
const springIn = defineMotion({
  frames: {
    from: { opacity: 0, transform: 'scale(0.8)' },
    '70%': { opacity: 1, transform: 'scale(1.03)' },
    to: { opacity: 1, transform: 'scale(1)' },
  },
  animationDuration: '280ms',
  animationTimingFunction: 'ease-out',
});

const styles = StyleSheet.create({
  place: { position: 'absolute', bottom: 10, alignSelf: 'center', zIndex: 2 },
  button: { borderWidth: 1, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)' },
  pressed: { transform: [{ scale: 0.92 }] },
});
