/*
 * Draws a bordered card with a row for each entry: an icon in a tile beside a label and its
 * detail. The card keeps no state and takes its rows from the caller. Colours come from the night
 * palette, and the reading direction sets the order within a row and the alignment of its texts.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { DynamicText } from '@/theme/DynamicText';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { night } from './nightColors';

export type Icon = ComponentType<{ size?: number; color?: string }>;

/**
 * `label` is also the React key, so two rows in one card can't share it. An empty list leaves a
 * bare card.
 */
type ConsentCardProps = { rows: { icon: Icon; label: string; detail: string }[] };

export function ConsentCard({ rows }: ConsentCardProps) {
  const typography = useSurfaceTypography(textStyles);
  const reading = useReadingDirection();
  return (
    <View style={styles.card}>
      {rows.map(({ icon: RowIcon, label, detail }, index) => (
        <View key={label} style={[styles.row, reading.row, index > 0 && styles.line]}>
          <View style={styles.tile}>
            <RowIcon size={16} color={night.accent} />
          </View>
          <View style={styles.texts}>
            <DynamicText style={[typography.label, reading.text]}>{label}</DynamicText>
            <DynamicText style={[typography.detail, reading.text]}>{detail}</DynamicText>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * `as const` keeps '500' a literal type, where a plain object would widen it to string.
 */
const textStyles = {
  label: { fontSize: 15, lineHeight: 20, fontWeight: '500', color: night.ink },
  detail: { fontSize: 13, lineHeight: 18, color: night.quietInk },
} as const;

/**
 * `line` is applied from the second row on, so dividers appear only between rows. `texts` takes
 * the width left by the tile, which lets long details wrap.
 */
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
