/*
 * Draws a bar chart with plain views instead of SVG: a group for each label, and in it a row for
 * each series with its bar and value. All bars share one scale, and their places are percentages
 * of the track, so no width has to be measured first. A group is one item for screen readers,
 * whose label contains all its values. If the comparison is "independent", there is no scale and
 * the values stand alone.
 */
import { StyleSheet, View } from 'react-native';
import { chartScale, scalePosition } from '@/markdown/data/charts/chartScale';
import { spreadOf } from '@/markdown/data/charts/formatChartValue';
import type { SeriesChart } from '@/markdown/data/charts/parseChartSpec';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useChartTexts } from './useChartTexts';

/**
 * An estimate per character, from which the width of the value column follows. "12.8k kg" has 8
 * characters, and 8 × 7 = 56 is raised to the minimum of 58, while 10 characters reserve 70.
 */
const LETTER_WIDTH = 7;

export function HorizontalBars({ spec, palette }: { spec: SeriesChart; palette: string[] }) {
  const { colors, fontFamily } = useTheme();
  const { labels, series, unit, comparison } = spec;
  // The values of all series together, so that they get the same decimals and the same scale.
  const values = series.flatMap(({ data }) => data);
  const { valueStyle, formatQuantity } = useChartTexts(spreadOf(values));

  // "independent" values can't be compared, so they get no bars.
  const includesZero = true;
  // Zero has to be within the scale, even if all values are far above it, because barSpan starts
  // each bar there.
  const scale = comparison === 'independent' ? null : chartScale(values, includesZero);
  // The same for all values, so all bars have the same maximum length.
  const valueWidth = Math.max(
    58,
    LETTER_WIDTH * Math.max(...values.map((value) => formatQuantity(value, unit).length)),
  );

  return (
    <View role="list" style={styles.bars}>
      {labels.map((label, index) => {
        // Each value is formatted once here, for both the spoken label and the visible row. A
        // missing value counts as 0.
        const quantities = series.map(({ name, data }) => {
          const value = data[index] ?? 0;
          return { name, value, text: formatQuantity(value, unit) };
        });
        // For a series "Summer" and an unnamed one this gives "Summer 12.8k kg, -4 kg".
        const spoken = quantities.map(({ name, text }) => (name ? `${name} ${text}` : text)).join(', ');
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat.
          <View key={index} accessible role="listitem" aria-label={`${label}: ${spoken}`} style={styles.bar}>
            <UnthemedText
              style={[styles.label, { fontFamily: fontFamily.regular, color: colors.foreground }]}
            >
              {label}
            </UnthemedText>
            {quantities.map(({ value, text }, seriesIndex) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: names may repeat.
              <View key={seriesIndex} style={styles.row}>
                {scale && (
                  <View style={[styles.track, { backgroundColor: withAlpha(colors.mutedForeground, 0.12) }]}>
                    <View
                      style={[styles.fill, barSpan(scale, value), { backgroundColor: palette[seriesIndex] }]}
                    />
                  </View>
                )}
                <UnthemedText
                  style={[
                    valueStyle,
                    scale ? { width: valueWidth, maxWidth: '60%', textAlign: 'right' } : styles.valueAlone,
                  ]}
                >
                  {text}
                </UnthemedText>
              </View>
            ))}
          </View>
        );
      })}
    </View>
  );
}

/** A bar reaches from zero to its value. A value of zero is a thin line. */
function barSpan(scale: NonNullable<ReturnType<typeof chartScale>>, value: number) {
  // Both positions are fractions of the track. With zero at 0.25, a value at 1 gives a bar from
  // 25% that is 75% wide. A negative value at 0 gives a bar from 0% that is 25% wide, which is why
  // the smaller position is the left edge.
  const zero = scalePosition(scale, 0);
  const end = scalePosition(scale, value);
  // The constant type keeps these strings typed as percentages. As plain strings, they wouldn't
  // fit the type of a style.
  return {
    left: `${Math.min(zero, end) * 100}%`,
    width: `${Math.max(Math.abs(end - zero) * 100, 0.8)}%`,
  } as const;
}

const styles = StyleSheet.create({
  bars: { gap: 12 },
  bar: { gap: 5 },
  label: { fontSize: 13, lineHeight: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  track: { flex: 1, height: 10, borderRadius: 5, overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, bottom: 0, borderRadius: 5 },
  valueAlone: { flex: 1 },
});
