import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { consentColors } from './consentColors';

export type Icon = ComponentType<{ size?: number; color?: string }>;

type ConsentCardProps = { rows: { icon: Icon; label: string; detail: string }[] };

export function ConsentCard({ rows }: ConsentCardProps) {
  const reading = useReadingDirection();
  const { primary } = useTheme().colors;
  return (
    <View style={styles.card}>
      {rows.map(({ icon: RowIcon, label, detail }, index) => (
        <View key={label} style={[styles.row, reading.row, index > 0 && styles.line]}>
          <View style={[styles.tile, { backgroundColor: withAlpha(primary, 0.1) }]}>
            <RowIcon size={15} color={primary} />
          </View>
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

const styles = StyleSheet.create({
  card: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: consentColors.border,
    backgroundColor: consentColors.card,
  },
  row: { alignItems: 'center', gap: 12, marginHorizontal: 14, paddingVertical: 12 },
  line: { borderTopWidth: 1, borderTopColor: consentColors.line },
  tile: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
  },
  texts: { flex: 1, gap: 2 },
});
