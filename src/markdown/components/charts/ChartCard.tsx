/*
 * Lays out a whole chart from its parsed spec: title, subtitle, drawing, legend, note, sources
 * and, for plots, a list of values that opens on demand. One palette is made here and given to
 * both the drawing and the legend, which pick colours by index, so a series looks the same in
 * both. Bars and pies lay themselves out, while the other types need a width in numbers and are
 * drawn only after the first layout event.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { chartArea } from '@/markdown/data/charts/chartArea';
import type { ChartSeries, ChartSpec } from '@/markdown/data/charts/parseChartSpec';
import { seriesPalette } from '@/markdown/data/charts/seriesPalette';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { fontOf } from '@/theme/fontOf';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { UnderlinedLink } from '../cards/UnderlinedLink';
import { ChartData } from './ChartData';
import { ChartFrame } from './ChartFrame';
import { DonutChart } from './DonutChart';
import { HorizontalBars } from './HorizontalBars';
import { PlotChart } from './PlotChart';
import { ScatterPlot } from './ScatterPlot';
import { Swatch } from './Swatch';
import { useChartTexts } from './useChartTexts';

export function ChartCard({ spec }: { spec: ChartSpec }) {
  const { colors, fontFamily } = useTheme();
  const { smallStyle } = useChartTexts();
  const palette = seriesPalette(colors.primary, colorCount(spec));
  // Bars and pies already show their values.
  const needsDataList = spec.type !== 'bar' && spec.type !== 'pie';

  return (
    <ChartFrame>
      <UnthemedText
        role="heading"
        aria-level={3}
        style={[styles.title, { ...fontOf(fontFamily.semiBold), color: colors.foreground }]}
      >
        {spec.title}
      </UnthemedText>
      <Subtitle spec={spec} />
      <Drawing spec={spec} palette={palette} />
      {'series' in spec && spec.type !== 'pie' && <Legend series={spec.series} palette={palette} />}
      {spec.note && <UnthemedText style={smallStyle}>{spec.note}</UnthemedText>}
      {spec.sources && <Sources sources={spec.sources} />}
      {needsDataList && <DataOnDemand spec={spec} />}
    </ChartFrame>
  );
}

/**
 * The palette needs a colour for each index that a drawing looks up. A pie colours its slices, so
 * 5 labels with 1 series need 5 colours, while the other charts colour their series. The points of
 * a scatter chart share one colour; it is checked first because it has no series to count.
 */
const colorCount = (spec: ChartSpec) => {
  if (spec.type === 'scatter') return 1;
  return spec.type === 'pie' ? spec.labels.length : spec.series.length;
};

/**
 * Leaves out a unit that the label already contains: "Trips in kg" with the unit "kg" stays as it
 * is, while "Trips" becomes "Trips · kg".
 */
function Subtitle({ spec: { yLabel = '', unit = '' } }: { spec: ChartSpec }) {
  const { smallStyle } = useChartTexts();
  const parts = [yLabel, yLabel.includes(unit) ? '' : unit].filter(Boolean);
  // The comparison matters: without parts it gives false, which React skips, whereas a bare length
  // of 0 would be rendered as text outside a text component.
  return parts.length > 0 && <UnthemedText style={smallStyle}>{parts.join(' · ')}</UnthemedText>;
}

function Drawing({ spec, palette }: { spec: ChartSpec; palette: string[] }) {
  // 0 means that the width isn't known yet.
  const [width, setWidth] = useState(0);
  // Rounding spares a new layout of the plot when the width changes by a fraction: 343.2 and 343.4
  // both give 343, and React skips an update to the same state.
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setWidth(Math.round(nativeEvent.layout.width));

  // These returns have to stay below the hook, which must run on every render whatever the type
  // is.
  if (spec.type === 'bar') return <HorizontalBars spec={spec} palette={palette} />;
  if (spec.type === 'pie') return <DonutChart spec={spec} palette={palette} />;
  // For a screen reader the plot is a single image named after the chart. Its values are reachable
  // through the list that ChartCard offers for the same types.
  return (
    <View accessible role="img" aria-label={spec.title} onLayout={measure} style={styles.plot}>
      {width > 0 && spec.type === 'scatter' && <ScatterPlot spec={spec} width={width} color={palette[0]} />}
      {width > 0 && spec.type !== 'scatter' && <PlotChart spec={spec} width={width} palette={palette} />}
    </View>
  );
}

/**
 * A single series needs no legend. Unnamed series are numbered from 1, so the one at index 1
 * becomes "Series 2".
 */
function Legend({ series, palette }: { series: ChartSeries[]; palette: string[] }) {
  const text = useIosUiCopy(markdownTexts);
  const { smallStyle } = useChartTexts();
  if (series.length < 2) return null;
  return (
    <View style={styles.legend}>
      {series.map(({ name }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: names may repeat.
        <View key={index} style={styles.legendItem}>
          <Swatch color={palette[index]} />
          <UnthemedText style={[smallStyle, styles.legendName]}>
            {name || `${text('Series')} ${index + 1}`}
          </UnthemedText>
        </View>
      ))}
    </View>
  );
}

function Sources({ sources }: { sources: NonNullable<ChartSpec['sources']> }) {
  const { smallStyle } = useChartTexts();
  return (
    <View style={styles.sources}>
      {sources.map(({ label, url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: sources may repeat.
        <UnthemedText key={index} style={smallStyle}>
          <UnderlinedLink href={url}>{label}</UnderlinedLink>
        </UnthemedText>
      ))}
    </View>
  );
}

/**
 * The list is mounted only while it is open, so a closed one formats no values.
 */
function DataOnDemand({ spec }: { spec: ChartSpec }) {
  const text = useIosUiCopy(markdownTexts);
  const { colors, fontFamily } = useTheme();
  const { smallStyle } = useChartTexts();
  const [isShown, setIsShown] = useState(false);
  return (
    <>
      <Pressable expanded={isShown} hitSlop={8} onPress={() => setIsShown(!isShown)} style={styles.toggle}>
        <UnthemedText style={[smallStyle, { fontFamily: fontFamily.medium, color: colors.primary }]}>
          {text(isShown ? 'Hide data' : 'Show data')}
        </UnthemedText>
      </Pressable>
      {isShown && <ChartData spec={spec} />}
    </>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 15, lineHeight: 21 },
  // Keeps the content below from jumping once the width is known.
  plot: { width: '100%', height: chartArea.height },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 6 },
  legendItem: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  legendName: { flexShrink: 1 },
  sources: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
  toggle: { alignSelf: 'flex-start' },
});
