/*
 * Provides the small parts that the tools pages share: a segmented control, a section label and an
 * empty state, each a general control given this sheet's look. A hook decides when rows are
 * stacked, so that they change at the same text size.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { type Segment, SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';

/** Whether the tools sheet's rows are stacked: at a smaller text size than most, as they contain a lot. */
export const useIsToolsCompact = () => useIsCompact(1.25);

type SegmentsProps<Value> = {
  label: string;
  options: Segment<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** An option that isn't highlighted when selected, such as "off". */
  neutralValue?: Value;
  kind?: 'tabs';
};

export function ToolsSegmentedControl<Value extends string>({
  neutralValue,
  ...control
}: SegmentsProps<Value>) {
  const { colors } = useTheme();
  // Only the selected segment is coloured, as spreading `false` adds nothing to the others. With
  // 'off' as `neutralValue`, a selected 'off' gets the foreground colours and a selected 'on' the
  // primary ones. Without a `neutralValue`, whichever is selected gets the primary ones.
  const neutral = { fill: withAlpha(colors.foreground, 0.09), color: 'foreground' };
  const active = { fill: withAlpha(colors.primary, 0.14), color: 'primary' };
  return (
    <SegmentedControl
      {...control}
      stacked={useIsToolsCompact()}
      segmentProps={(isSelected, value) => ({
        ...(isSelected && (value === neutralValue ? neutral : active)),
        style: styles.segment,
      })}
    />
  );
}

export const ToolsSectionLabel = ({ children }: { children: string }) => (
  <Text size={11} weight="semiBold" color="mutedForeground" align="start" style={styles.section}>
    {children}
  </Text>
);

export function ToolsEmptyState({
  icon,
  title,
  hint,
}: {
  icon: IconComponent;
  title: string;
  hint?: string | null;
}) {
  const { colors } = useTheme();
  return (
    <EmptyState
      title={title}
      description={hint}
      icon={
        <View style={[styles.tile, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
          <Icon source={icon} size={22} color="primary" />
        </View>
      }
    />
  );
}

/**
 * Segments are at least 44 points high, the usual minimum for a touch target. The tile is a 48
 * point square that centres the 22 point icon of an empty state.
 */
const styles = StyleSheet.create({
  segment: { minHeight: 44 },
  section: {
    paddingHorizontal: 20,
    paddingTop: 14,
    paddingBottom: 6,
    textTransform: 'uppercase',
    letterSpacing: 1,
  },
  tile: { width: 48, height: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
