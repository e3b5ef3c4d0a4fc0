import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';

const PULSE = defineMotion({
  frames: { from: { opacity: 0.3 }, to: { opacity: 0.7 } },
  animationDuration: '800ms',
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});

const WIDTHS = ['70%', '62%', '54%', '46%', '38%'] as const;

export function ChatHistorySkeletonItems() {
  const { mutedForeground } = useTheme().colors;
  return (
    <MotionView aria-hidden motion={PULSE} style={styles.items}>
      {WIDTHS.map((width) => (
        <View key={width} style={styles.item}>
          <View style={[styles.bar, { width, backgroundColor: withAlpha(mutedForeground, 0.15) }]} />
          <View style={[styles.line, { backgroundColor: withAlpha(mutedForeground, 0.1) }]} />
        </View>
      ))}
    </MotionView>
  );
}

const styles = StyleSheet.create({
  items: { gap: 20, paddingHorizontal: 12, paddingTop: 20 },
  item: { gap: 6 },
  bar: { height: 14, borderRadius: 7 },
  line: { width: '40%', height: 11, borderRadius: 6 },
});
