import { type ChartScale, scalePosition } from './chartScale';
import { labelIndexes } from './labelIndexes';

/** The layout of a plot, in points. Its values are at its sides, and its labels below it. */
export const chartArea = { height: 200, left: 44, top: 10, plotHeight: 164, baseline: 192, textSize: 10 };

export type Tick = { value: number; y: number };
export type AxisLabel = { text: string; x: number; anchor: 'start' | 'middle' | 'end' };

const LABEL_WIDTH = 64;

export const yOf = (scale: ChartScale, value: number) =>
  chartArea.top + chartArea.plotHeight * (1 - scalePosition(scale, value));

export const ticksOf = (scale: ChartScale): Tick[] =>
  scale.ticks.map((value) => ({ value, y: yOf(scale, value) }));

/** Returns the indexes of the labels that fit next to each other. */
export const fittingIndexes = (count: number, plotWidth: number) =>
  labelIndexes(count, Math.max(2, Math.floor(plotWidth / LABEL_WIDTH)));
