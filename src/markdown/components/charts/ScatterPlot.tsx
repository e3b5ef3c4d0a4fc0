/*
 * Draws a scatter chart: layOutScatter places ticks and points within the given width, ChartAxes
 * draws the grid, and each point becomes a circle with an optional text. The fill is translucent,
 * so that points which overlap can still be told apart.
 */
import { Circle, G, Svg } from 'react-native-svg';
import { chartArea } from '@/markdown/data/charts/chartArea';
import { layOutScatter } from '@/markdown/data/charts/layOutScatter';
import type { ScatterChart } from '@/markdown/data/charts/parseChartSpec';
import { withAlpha } from '@/theme/colors';
import { AxisText } from './AxisText';
import { ChartAxes } from './ChartAxes';
import { useChartTexts } from './useChartTexts';

type Props = { spec: ScatterChart; width: number; color: string | undefined };

export function ScatterPlot({ spec, width, color }: Props) {
  const { formatX } = useChartTexts(0);
  const layout = layOutScatter(spec, width);
  if (!layout) return null;
  // The layout has a width of its own, which the axes need instead of the prop.
  const { grid, xTicks, points } = layout;
  // ChartAxes uses x as the key of a label, so no two ticks may share a position.
  const labels = xTicks.map(({ value, x }) => ({ text: formatX(value), x, anchor: 'middle' as const }));
  return (
    <Svg width={width} height={chartArea.height}>
      <ChartAxes width={layout.width} grid={grid} labels={labels} isZeroPlain />
      {points.map(({ x, y, radius, label }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: points may repeat.
        <G key={index}>
          <Circle cx={x} cy={y} r={radius} fill={withAlpha(color, 0.55)} stroke={color} strokeWidth={1.5} />
          {label && (
            <AxisText x={label.x} y={label.y} anchor="middle">
              {label.text}
            </AxisText>
          )}
        </G>
      ))}
    </Svg>
  );
}
