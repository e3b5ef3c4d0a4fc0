/*
 * Draws five placeholder rows that fade in one after another. They mimic the layout of
 * MeetingCard, whose rail width they import, so the columns match at the normal font size.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { Row } from '@/ui/Row';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { RAIL_WIDTH } from './MeetingCard';

/**
 * Built once, so that a render doesn't define the motions again. The last row starts after 320 ms
 * and is complete at 560 ms. The fill mode "backwards" keeps a row hidden during its delay;
 * without it, the row would show at once, vanish and then fade in.
 */
const ROWS = [0, 80, 160, 240, 320].map((delay) => ({
  delay,
  motion: defineMotion({
    frames: { from: { opacity: 0 }, to: { opacity: 1 } },
    animationDuration: '240ms',
    animationDelay: `${delay}ms`,
    animationFillMode: 'backwards',
  }),
}));

export function MeetingsSkeleton() {
  const { colors } = useTheme();
  return ROWS.map(({ delay, motion }) => (
    <MotionView key={delay} motion={motion} style={[styles.row, { borderColor: colors.border }]}>
      <Row gap={14} align="flex-start">
        <View style={styles.rail}>
          <SkeletonBox variant="pulse" width={38} height={9} />
          <SkeletonBox variant="pulse" width={28} height={9} />
        </View>
        <View style={styles.body}>
          <SkeletonBox variant="pulse" width="74%" height={13} />
          <SkeletonBox variant="pulse" width="42%" height={10} />
        </View>
      </Row>
    </MotionView>
  ));
}

const styles = StyleSheet.create({
  row: { marginHorizontal: 20, paddingVertical: 18, borderBottomWidth: StyleSheet.hairlineWidth },
  rail: { width: RAIL_WIDTH, gap: 8 },
  body: { flex: 1, gap: 8 },
});
