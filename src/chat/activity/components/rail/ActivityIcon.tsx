/*
 * Draws the round mark that stands before a line of activity. `tone` picks the colour and `active`
 * decides on the ring and the movement, so a mark can be in the working tone and still be at rest.
 * It is hidden from screen readers, so the text beside it has to carry the state.
 */
import Check from 'lucide-react-native/icons/check';
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import type { IconComponent } from '@/ui/controls/Icon';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { pulseOpacity } from '@/ui/motion/pulseOpacity';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

const TONES = { working: 'primary', failed: 'destructive', done: 'success' } as const;

const pulse = pulseOpacity(1, 0.5, 1000);

const spin = defineMotion({
  frames: { from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } },
  animationDuration: '1000ms',
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
});

type ActivityIconProps = { tone: keyof typeof TONES; active: boolean; glyph?: IconComponent };

/** A check mark for a finished step, or else its `glyph` or a spinner. */
export function ActivityIcon({ tone, active, glyph }: ActivityIconProps) {
  const { colors } = useTheme();
  // The hook stands before `&&` so that it runs on each render, as React requires. Reduced motion
  // only stops the movement: the ring and the loader icon are still drawn.
  const isAnimated = !useReduceMotion() && active;
  const color = colors[TONES[tone]];
  // The tone 'done' ignores a given glyph. For the other tones, a missing glyph leads to the
  // loader icon.
  const Glyph = tone === 'done' ? Check : glyph;

  return (
    <View aria-hidden style={[styles.mark, { backgroundColor: withAlpha(color, 0.1) }]}>
      {active && (
        <MotionView
          motion={isAnimated ? pulse : null}
          style={[StyleSheet.absoluteFill, styles.ring, { borderColor: withAlpha(colors.primary, 0.5) }]}
        />
      )}
      {Glyph ? (
        <Glyph size={14} color={color} />
      ) : (
        <MotionView motion={isAnimated ? spin : null}>
          <LoaderCircle size={14} color={color} />
        </MotionView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  ring: { borderRadius: 14, borderWidth: 1 },
});
