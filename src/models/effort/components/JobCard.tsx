/*
 * Draws a card with a heading and one pressable line for each setting of a job. The card holds no
 * state: a press hands the row's own `picker` request to `onOpen`, and the parent decides what to
 * show. Text, values and pickers all arrive ready-made in `rows`.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import type { JobRow, PickerRequest } from '@/models/effort/data/jobRows';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';

/**
 * `rows` sets the order on screen, and its labels serve as React keys, so two rows of one card
 * can't share a label. `picker` is passed on untouched.
 */
type Props = {
  icon: IconComponent;
  title: string;
  hint?: string;
  rows: JobRow[];
  onOpen: (picker: PickerRequest) => void;
};

/** The model and settings for one job, such as images. Each row opens a picker. */
export function JobCard({ icon, title, hint, rows, onOpen }: Props) {
  const { colors } = useTheme();
  // Rows are laid out with `reading.row`, and the chevron is swapped by hand below because an icon
  // doesn't mirror itself: it points left when reading right to left.
  const reading = useReadingDirection();
  const tile = (
    <View style={[styles.tile, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
      <Icon source={icon} size={16} color="primary" />
    </View>
  );

  // The line between rows is a bottom border on each row but the last. With three rows, indexes 0
  // and 1 pass `index < 2` and index 2 doesn't, so the card doesn't end in a line. A value that
  // was set automatically is muted, while one that wasn't gets the full text colour.
  return (
    <View
      role="group"
      aria-label={title}
      style={[styles.card, { backgroundColor: withAlpha(colors.foreground, 0.04) }]}
    >
      <ListRow
        icon={tile}
        label={title}
        labelProps={{ weight: 'semiBold' }}
        description={hint}
        style={styles.head}
      />
      {rows.map(({ label, value, isAutomatic, picker }, index) => (
        <Pressable
          key={label}
          accessibilityLabel={`${label}: ${value}`}
          onPress={() => onOpen(picker)}
          style={[
            styles.row,
            reading.row,
            index < rows.length - 1 && [styles.divided, { borderColor: colors.border }],
          ]}
        >
          <Text size={14} color="mutedForeground" align="start" numberOfLines={1} style={styles.label}>
            {label}
          </Text>
          <Text
            size={14}
            weight="medium"
            color={isAutomatic ? 'mutedForeground' : 'foreground'}
            align="end"
            numberOfLines={1}
            style={styles.value}
          >
            {value}
          </Text>
          <Icon source={reading.isRtl ? ChevronLeft : ChevronRight} size={16} color="mutedForeground" />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, paddingVertical: 4, borderRadius: 16 },
  head: { paddingHorizontal: 0 },
  tile: { width: 32, height: 32, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  row: { minHeight: 44, alignItems: 'center', gap: 8 },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth },
  label: { minWidth: 78, flexShrink: 0 },
  value: { flex: 1 },
});
