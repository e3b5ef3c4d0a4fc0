/*
 * Draws a bordered list with an icon, a label and a detail in each row. It keeps no state, and the
 * caller decides on the rows and their order.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { IconTile } from '@/ui/IconTile';
import { consentColors } from './consentColors';

export type Icon = ComponentType<{ size?: number; color?: string }>;

/**
 * The label is also the row's React key, so no two rows may share one.
 */
type ConsentCardProps = { rows: { icon: Icon; label: string; detail: string }[] };

/** Lists what the user agrees to, such as the companies that process their data. */
export function ConsentCard({ rows }: ConsentCardProps) {
  const reading = useReadingDirection();
  // The dividing line belongs to the lower of two rows, so the first has none and three rows have
  // two lines.
  return (
    <View style={styles.card}>
      {rows.map(({ icon, label, detail }, index) => (
        <View key={label} style={[styles.row, reading.row, index > 0 && styles.line]}>
          <IconTile icon={icon} color="primary" size={32} iconSize={15} />
          <View style={styles.texts}>
            <Text size={14} lineHeight={19} weight="medium" color={consentColors.ink} align="start">
              {label}
            </Text>
            <Text size={12} lineHeight={17} color={consentColors.detail} align="start">
              {detail}
            </Text>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The row has a side margin, not padding, so its top border is inset by 14 as well. With flex 1, a
 * long detail wraps beside the icon instead of running out of the card.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: consentColors.border,
    backgroundColor: consentColors.card,
  },
  row: { alignItems: 'center', gap: 12, marginHorizontal: 14, paddingVertical: 12 },
  line: { borderTopWidth: 1, borderTopColor: consentColors.line },
  texts: { flex: 1, gap: 2 },
});
