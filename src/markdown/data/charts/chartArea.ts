import { type ChartScale, scalePosition } from './chartScale';
import { labelIndexes } from './labelIndexes';

/** The room of a plot, in points: its values, with texts to the left and below. */
export const chartArea = { height: 200, left: 44, top: 10, plotHeight: 164, baseline: 192, textSize: 10 };

export type Tick = { value: number; y: number };
export type AxisLabel = { text: string; x: number; anchor: 'start' | 'middle' | 'end' };

const ROOM_FOR_TEXT = 64;

export const heightOf = (scale: ChartScale, value: number) =>
  chartArea.top + chartArea.plotHeight * (1 - scalePosition(scale, value));

export const ticksOf = (scale: ChartScale): Tick[] =>
  scale.ticks.map((value) => ({ value, y: heightOf(scale, value) }));

/** As many of the texts below the plot as fit beside each other. */
export const fittingIndexes = (count: number, plotWidth: number) =>
  labelIndexes(count, Math.max(2, Math.floor(plotWidth / ROOM_FOR_TEXT)));
