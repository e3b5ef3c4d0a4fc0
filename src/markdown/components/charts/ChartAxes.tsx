/*
 * Draws what surrounds the data of a plot: a horizontal line with its value at the left for each
 * grid tick, optional values at the right, and the labels along the baseline. Ticks and labels
 * arrive with their positions already laid out, so only small offsets for the text are added here.
 */
import { G, Line } from 'react-native-svg';
import { type AxisLabel, chartArea, type Tick } from '@/markdown/data/charts/chartArea';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { AxisText } from './AxisText';
import { useChartTexts } from './useChartTexts';

type Props = {
  /** The width without the values at both sides. */
  width: number;
  /**
   * Each value is also the key of its line, so it must not occur twice.
   */
  grid: Tick[];
  /**
   * These get values but no lines of their own.
   */
  rightTicks?: Tick[];
  labels: AxisLabel[];
  /** Whether the line at zero looks like the others. */
  isZeroPlain?: boolean;
};

const TEXT_DISTANCE = 6;
/**
 * SVG text stands on its y, so moving it down by this much centres the digits on their line.
 */
const HALF_DIGIT_HEIGHT = 3.5;

export function ChartAxes({ width, grid, rightTicks = [], labels, isZeroPlain = false }: Props) {
  const { mutedForeground } = useTheme().colors;
  // 0 because the values of an axis are round, and must not be rounded further.
  const { formatValue } = useChartTexts(0);
  const right = chartArea.left + width;
  return (
    <>
      {grid.map(({ value, y }) => (
        <G key={value}>
          <Line
            x1={chartArea.left}
            x2={right}
            y1={y}
            y2={y}
            strokeWidth={1}
            stroke={withAlpha(mutedForeground, value === 0 && !isZeroPlain ? 0.5 : 0.18)}
          />
          <AxisText x={chartArea.left - TEXT_DISTANCE} y={y + HALF_DIGIT_HEIGHT} anchor="end">
            {formatValue(value)}
          </AxisText>
        </G>
      ))}
      {rightTicks.map(({ value, y }) => (
        <AxisText key={value} x={right + TEXT_DISTANCE} y={y + HALF_DIGIT_HEIGHT} anchor="start">
          {formatValue(value)}
        </AxisText>
      ))}
      {labels.map(({ text, x, anchor }) => (
        <AxisText key={x} x={x} y={chartArea.baseline} anchor={anchor}>
          {text}
        </AxisText>
      ))}
    </>
  );
}
