import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { night } from '../nightColors';

export type Icon = ComponentType<{ size?: number; color?: string }>;

type ConsentCardProps = { rows: { icon: Icon; label: string; detail: string }[] };

export function ConsentCard({ rows }: ConsentCardProps) {
  const reading = useReadingDirection();
  return (
    <View style={styles.card}>
      {rows.map(({ icon: RowIcon, label, detail }, index) => (
        <View key={label} style={[styles.row, reading.row, index > 0 && styles.line]}>
          <View style={styles.tile}>
            <RowIcon size={16} color={night.accent} />
          </View>
          <View style={styles.texts}>
            <Text lineHeight={20} weight="medium" color={night.ink} align="start">
              {label}
            </Text>
            <Text size={13} lineHeight={18} color={night.quietInk} align="start">
              {detail}
            </Text>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: 1, borderColor: night.line, backgroundColor: night.card },
  row: { alignItems: 'center', gap: 12, marginHorizontal: 14, paddingVertical: 12 },
  line: { borderTopWidth: 1, borderTopColor: night.line },
  tile: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: night.raised,
  },
  texts: { flex: 1, gap: 2 },
});
