/*
 * Draws the first series of a pie chart as a ring, above a list with the colour, label, quantity
 * and share of each slice. Slices, labels, values and colours belong together only by their index,
 * so none of them may be sorted or filtered alone. Screen readers skip the ring and read the list.
 */
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import type { SeriesChart } from '@/markdown/data/charts/parseChartSpec';
import { pieAngles } from '@/markdown/data/charts/pieAngles';
import { donut, slicePath } from '@/markdown/data/charts/slicePath';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { Swatch } from './Swatch';
import { useChartTexts } from './useChartTexts';

export function DonutChart({ spec, palette }: { spec: SeriesChart; palette: string[] }) {
  const { colors } = useTheme();
  const { smallStyle, valueStyle, formatValue, formatQuantity } = useChartTexts();
  const values = spec.series[0]?.data ?? [];
  // Without a positive total there are no shares, so both the ring and the percentages are left
  // out, which also avoids a division by zero.
  const total = values.reduce((sum, value) => sum + value, 0);

  // Empty slices are skipped inside the map rather than filtered out before it, so that the slices
  // after them keep the index of their colour.
  return (
    <View style={styles.chart}>
      {total > 0 && (
        <View aria-hidden style={styles.donut}>
          <Svg width={donut.size} height={donut.size}>
            {pieAngles(values).map(
              (slice, index) =>
                slice.end > slice.start && (
                  <Path
                    // biome-ignore lint/suspicious/noArrayIndexKey: a slice's place never changes.
                    key={index}
                    d={slicePath(slice)}
                    fill={palette[index]}
                    stroke={colors.card}
                    strokeWidth={1}
                  />
                ),
            )}
          </Svg>
        </View>
      )}
      <View role="list" style={styles.rows}>
        {spec.labels.map((label, index) => {
          const value = values[index] ?? 0;
          const quantity = formatQuantity(value, spec.unit);
          // Each share is rounded by itself, so the shares needn't add up to 100: three equal
          // values show 33% each.
          const share = total > 0 ? `  ${formatValue(Math.round((value / total) * 100))}%` : '';
          return (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat.
              key={index}
              accessible
              role="listitem"
              aria-label={`${label}: ${quantity}`}
              style={styles.row}
            >
              <Swatch color={palette[index]} />
              <UnthemedText style={[smallStyle, styles.label]}>{label}</UnthemedText>
              <UnthemedText style={valueStyle}>{quantity + share}</UnthemedText>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { gap: 10 },
  donut: { alignSelf: 'center', width: donut.size, height: donut.size },
  rows: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1 },
});
