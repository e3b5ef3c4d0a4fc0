import { shorten } from '@/services/shorten';
import { type AxisLabel, chartArea, fittingIndexes, type Tick, ticksOf, yOf } from './chartArea';
import { type ChartScale, chartScale } from './chartScale';
import type { ChartSeries, SeriesChart } from './parseChartSpec';

export type PlotLayout = {
  /** The width without the values at both sides. `x` includes those at the left. */
  width: number;
  /** The horizontal lines, each with its value. */
  grid: Tick[];
  rightTicks: Tick[];
  labels: AxisLabel[];
  /** `series` is its index, which also determines the colour. */
  bars: { series: number; x: number; y: number; width: number; height: number }[];
  lines: { series: number; points: { x: number; y: number }[]; hasDots: boolean }[];
};

const MAX_LABEL_LENGTH = 9;
const MAX_DOTS = 16;

export function layOutPlot({ type, labels, series }: SeriesChart, totalWidth: number): PlotLayout | null {
  const isCombo = type === 'combo';
  // By default, a combined chart draws its first series as bars and the others as lines. `HorizontalBars` draws charts
  // of the type "bar".
  const drawnSeries = series.map(({ data, kind, axis }, index) => ({
    series: index,
    data,
    isBar: isCombo && (kind ?? (index === 0 ? 'bar' : 'line')) === 'bar',
    usesRightAxis: isCombo && axis === 'right',
  }));

  // A single axis is always at the left.
  const hasTwoAxes = new Set(drawnSeries.map(({ usesRightAxis }) => usesRightAxis)).size > 1;
  const left = scaleOf(hasTwoAxes ? drawnSeries.filter(({ usesRightAxis }) => !usesRightAxis) : drawnSeries);
  const right = hasTwoAxes ? scaleOf(drawnSeries.filter(({ usesRightAxis }) => usesRightAxis)) : null;
  if (!left) return null;
  const scaleFor = ({ usesRightAxis }: { usesRightAxis: boolean }) => (usesRightAxis && right) || left;

  const rightSpace = right ? 44 : 10;
  const width = Math.max(1, totalWidth - chartArea.left - rightSpace);
  const labelSpace = width / labels.length;
  const center = (index: number) => chartArea.left + labelSpace * (index + 0.5);

  const bars = drawnSeries.filter(({ isBar }) => isBar);
  const barWidth = Math.max(2, Math.min(28, (labelSpace * 0.7) / bars.length));

  return {
    width,
    grid: ticksOf(left),
    rightTicks: right ? ticksOf(right) : [],
    labels: labelTexts(labels, width, center),
    bars: bars.flatMap((bar, barIndex) => {
      const scale = scaleFor(bar);
      const zero = yOf(scale, 0);
      return bar.data.map((value, index) => {
        const end = yOf(scale, value);
        return {
          series: bar.series,
          x: center(index) - (barWidth * bars.length) / 2 + barIndex * barWidth,
          y: Math.min(zero, end),
          width: Math.max(1, barWidth - 1),
          height: Math.max(1, Math.abs(zero - end)),
        };
      });
    }),
    lines: drawnSeries
      .filter(({ isBar }) => !isBar)
      .map((line) => ({
        series: line.series,
        points: line.data.map((value, index) => ({ x: center(index), y: yOf(scaleFor(line), value) })),
        hasDots: line.data.length <= MAX_DOTS,
      })),
  };
}

/** Bars start at zero, so their axis has to include it. */
const scaleOf = (series: { data: ChartSeries['data']; isBar: boolean }[]): ChartScale | null =>
  chartScale(
    series.flatMap(({ data }) => data),
    series.some(({ isBar }) => isBar),
  );

function labelTexts(labels: string[], width: number, center: (index: number) => number): AxisLabel[] {
  const shown = fittingIndexes(labels.length, width);
  const areAllShown = shown.length === labels.length;
  return shown.map((index, position) => {
    const isLast = position === shown.length - 1;
    const inwardAnchor = position === 0 ? 'start' : isLast ? 'end' : 'middle';
    const text = shorten(labels[index] ?? '', MAX_LABEL_LENGTH);
    return { text, x: center(index), anchor: areAllShown ? 'middle' : inwardAnchor };
  });
}
