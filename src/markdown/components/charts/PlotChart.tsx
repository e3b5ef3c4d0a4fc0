/*
 * Turns the layout from layOutPlot into SVG, using its coordinates as they are. Later elements
 * cover earlier ones, so the order matters: axes at the back, then bars, then lines, with the dots
 * on top.
 */
import { Circle, Polyline, Rect, Svg } from 'react-native-svg';
import { chartArea } from '@/markdown/data/charts/chartArea';
import { layOutPlot } from '@/markdown/data/charts/layOutPlot';
import type { SeriesChart } from '@/markdown/data/charts/parseChartSpec';
import { ChartAxes } from './ChartAxes';

/** Draws a chart of the type "line" or "combo". */
export function PlotChart({ spec, width, palette }: { spec: SeriesChart; width: number; palette: string[] }) {
  const layout = layOutPlot(spec, width);
  if (!layout) return null;
  // What remains is passed on as the props of ChartAxes. Its width is that of the layout, without
  // the values at both sides, and so not the width of the whole drawing.
  const { bars, lines, ...axes } = layout;
  return (
    <Svg width={width} height={chartArea.height}>
      <ChartAxes {...axes} />
      {bars.map(({ series, ...place }) => (
        <Rect key={`${series} ${place.x}`} {...place} rx={2} fill={palette[series]} />
      ))}
      {lines.map(({ series, points }) => (
        <Polyline
          key={series}
          points={points.map(({ x, y }) => `${x},${y}`).join(' ')}
          fill="none"
          stroke={palette[series]}
          strokeWidth={2}
          strokeLinejoin="round"
          strokeLinecap="round"
        />
      ))}
      {lines.flatMap(({ series, points, hasDots }) =>
        hasDots
          ? points.map(({ x, y }) => (
              <Circle key={`${series} ${x}`} cx={x} cy={y} r={3} fill={palette[series]} />
            ))
          : [],
      )}
    </Svg>
  );
}
