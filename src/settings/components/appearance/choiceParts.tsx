/*
 * Gives lists of choices one look: a heading, a segmented control and a list row, each a thin
 * wrapper that fixes sizes and spacing. The wrappers hold no choice of their own; the selected
 * value and its change handler come from the caller and pass straight through.
 */
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ListRow, type ListRowProps } from '@/ui/controls/ListRow';
import { type Segment, SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';

export const sheetContent = { paddingHorizontal: 20, paddingBottom: 4 };

/**
 * An empty `caption` is left out like a missing one. The explicit `null` matters, because React
 * Native doesn't accept a bare string outside a `Text`.
 */
export const ChoiceHeading = ({ title, caption }: { title: string; caption?: string }) => (
  <Row gap={12} style={styles.heading}>
    <Text role="heading" size={12} weight="medium" color="mutedForeground" align="start" style={styles.title}>
      {title}
    </Text>
    {caption ? (
      <Text size={11} color="mutedForeground">
        {caption}
      </Text>
    ) : null}
  </Row>
);

type SegmentsProps<Value> = {
  label: string;
  options: Segment<Value>[];
  value: Value;
  onChange: (value: Value) => void;
};

/**
 * Each segment has a border of the same width, transparent unless selected, so that selecting one
 * doesn't shift the layout.
 */
export function Segments<Value extends string>(props: SegmentsProps<Value>) {
  const { colors } = useTheme();
  const stacked = useLargeText();
  return (
    <SegmentedControl
      {...props}
      stacked={stacked}
      segmentProps={(isSelected) => ({
        textSize: 14,
        iconSize: 16,
        iconColor: isSelected ? 'primary' : undefined,
        style: [styles.segment, { borderColor: isSelected ? colors.border : 'transparent' }],
      })}
    />
  );
}

/** A row in a list of choices, with a thin line above all but the first. */
export function ChoiceRow({ isFirst, ...row }: ListRowProps & { isFirst: boolean }) {
  // Read while rendering, because the stylesheet below is created once and can't follow a change
  // of theme.
  const { colors } = useTheme();
  return (
    <ListRow
      {...row}
      feedback="fade"
      style={[styles.row, !isFirst && styles.ruled, { borderColor: colors.border }]}
    />
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 18, marginBottom: 8 },
  title: { flex: 1 },
  segment: { minHeight: 44, borderWidth: StyleSheet.hairlineWidth },
  row: { gap: 14, paddingHorizontal: 0, paddingVertical: 10, borderRadius: 0 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
});
