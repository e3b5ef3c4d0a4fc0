/*
 * Calculates where the circles, labels and axis values of a scatter chart go. Both axes come from
 * `chartScale` and needn't include zero, as a point, unlike a bar, isn't measured from there.
 * Without a finite x or y, there is no axis and the result is null.
 */
import { shorten } from '@/services/shorten';
import { chartArea, fittingIndexes, type Tick, ticksOf, yOf } from './chartArea';
import { chartScale, scalePosition } from './chartScale';
import type { ScatterChart } from './parseChartSpec';

export type ScatterLayout = {
  width: number;
  grid: Tick[];
  xTicks: { value: number; x: number }[];
  points: { x: number; y: number; radius: number; label?: { text: string; x: number; y: number } }[];
};

const RIGHT_MARGIN = 12;
const MAX_LABELS = 10;
const MAX_LABEL_LENGTH = 14;

export function layOutScatter({ points }: ScatterChart, totalWidth: number): ScatterLayout | null {
  const includesZero = false;
  const xScale = chartScale(
    points.map(({ x }) => x),
    includesZero,
  );
  const yScale = chartScale(
    points.map(({ y }) => y),
    includesZero,
  );
  if (!xScale || !yScale) return null;

  const width = Math.max(1, totalWidth - chartArea.left - RIGHT_MARGIN);
  const xOf = (value: number) => chartArea.left + width * scalePosition(xScale, value);
  const largest = Math.max(0, ...points.map(({ size = 0 }) => size));
  // The square root keeps large sizes from dominating, as the eye compares areas. Radii go from 4
  // to 13: a quarter of the largest size gives 4 + 9 * 0.5 = 8.5.
  const radiusOf = (size?: number) =>
    size === undefined || largest === 0 ? 4.5 : 4 + 9 * Math.sqrt(size / largest);

  return {
    width,
    grid: ticksOf(yScale),
    xTicks: fittingIndexes(xScale.ticks.length, width).flatMap((index) => {
      const value = xScale.ticks[index];
      return value === undefined ? [] : { value, x: xOf(value) };
    }),
    points: points.map((point) => {
      const circle = { x: xOf(point.x), y: yOf(yScale, point.y), radius: radiusOf(point.size) };
      if (!point.label || points.length > MAX_LABELS) return circle;
      return { ...circle, label: labelAbove(circle, shorten(point.label, MAX_LABEL_LENGTH), totalWidth) };
    }),
  };
}

/** Centres a label above its point, but keeps it within the drawing. */
function labelAbove(
  { x, y, radius }: { x: number; y: number; radius: number },
  text: string,
  totalWidth: number,
) {
  // An estimate, as the text isn't measured. 14 letters of 5.5 take 77, so their centre stays at
  // least 38.5 from both edges.
  const letterWidth = 0.55 * chartArea.textSize;
  const halfWidth = (text.length * letterWidth) / 2;
  return {
    text,
    x: Math.max(halfWidth, Math.min(totalWidth - halfWidth, x)),
    y: Math.max(chartArea.textSize, y - radius - 4),
  };
}
