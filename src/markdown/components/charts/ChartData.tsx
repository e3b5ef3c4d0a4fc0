/*
 * Turns the spec into rows of a label and a line of values, then renders all rows in the same way.
 * A scatter chart gives one row per point with its x and y, the other charts one row per label
 * with the values of their series.
 */
import { StyleSheet, View } from 'react-native';
import { spreadOf } from '@/markdown/data/charts/formatChartValue';
import type { ChartSpec } from '@/markdown/data/charts/parseChartSpec';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useChartTexts } from './useChartTexts';

/** A list of a chart's values, which the user can open below it. */
export function ChartData({ spec }: { spec: ChartSpec }) {
  const { colors } = useTheme();
  // In a scatter chart the same formatters serve x and y, whose ranges can be far apart, so no
  // single spread is passed.
  const { smallStyle, valueStyle, formatX, formatQuantity } = useChartTexts(
    spec.type === 'scatter' ? undefined : spreadOf(spec.series.flatMap(({ data }) => data)),
  );

  // Points without a label are numbered from 1. Names appear only if there are several series:
  // "Summer: 12.8k kg · -4 kg" has a named series and an unnamed one.
  const rows =
    spec.type === 'scatter'
      ? spec.points.map(({ label, x, y }, index) => ({
          label: label ?? String(index + 1),
          values: `${formatX(x)}, ${formatQuantity(y, spec.unit)}`,
        }))
      : spec.labels.map((label, index) => ({
          label,
          values: spec.series
            .map(({ name, data }) => {
              // A series with fewer values than there are labels shows 0 for the rest, as bars and
              // pies do.
              const quantity = formatQuantity(data[index] ?? 0, spec.unit);
              return name && spec.series.length > 1 ? `${name}: ${quantity}` : quantity;
            })
            .join('  ·  '),
        }));

  return (
    <View style={styles.rows}>
      {rows.map(({ label, values }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat.
        <View key={index} style={[styles.row, { borderTopColor: colors.border }]}>
          <UnthemedText style={[smallStyle, styles.label]}>{label}</UnthemedText>
          <UnthemedText style={[valueStyle, styles.values]}>{values}</UnthemedText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 4 },
  row: { flexDirection: 'row', gap: 12, paddingTop: 4, borderTopWidth: StyleSheet.hairlineWidth },
  label: { flex: 1 },
  // Leaves space for the label. The values of several series can wrap.
  values: { flexShrink: 1, maxWidth: '75%', textAlign: 'right' },
});
