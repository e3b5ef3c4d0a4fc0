/*
 * Draws five pulsing placeholder rows, each a bar with a thinner, fainter line below it, to fill
 * the space of a list of chats. They are hidden from screen readers, since they say nothing about
 * the chats.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { MotionView } from '@/ui/motion/MotionView';
import { skeletonPulse } from '@/ui/SkeletonBox';

/**
 * The widths also serve as React keys, so none may occur twice.
 */
const WIDTHS = ['70%', '62%', '54%', '46%', '38%'] as const;

export function ChatHistorySkeletonItems() {
  const { mutedForeground } = useTheme().colors;
  return (
    <MotionView aria-hidden motion={skeletonPulse} style={styles.items}>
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
