/*
 * Checks the positions that `layOutPlot` calculates for lines and bars. `chart` completes partial
 * series and makes one label for each value of the first series.
 */
import { layOutPlot } from './layOutPlot';
import type { ChartSeries, SeriesChart } from './parseChartSpec';

const chart = (type: SeriesChart['type'], series: Partial<ChartSeries>[]): SeriesChart => {
  const data = series[0]?.data ?? [];
  return {
    type,
    title: 'Boats',
    labels: data.map((_, index) => `Day number ${index}`),
    series: series.map((one) => ({ name: '', data, ...one })),
  };
};
const days = (count: number) => Array.from({ length: count }, (_, index) => index);

test('an axis with many labels shows the first, the last and a few between them', () => {
  const plot = layOutPlot(chart('line', [{ data: days(40) }]), 354);
  // Turns each x back into the index of its label. The plot is 354 - 44 - 10 = 300 wide, so each
  // of the 40 labels has 7.5, and label 13 is centred at 44 + 7.5 * 13.5.
  expect(plot?.labels.map(({ x, anchor }) => [Math.round((x - 44) / 7.5 - 0.5), anchor])).toEqual([
    [0, 'start'],
    [13, 'middle'],
    [26, 'middle'],
    [39, 'end'],
  ]);
  expect(plot?.labels[0]?.text).toBe('Day numb…');
});

test('a line has dots only if it has few values', () => {
  const hasDots = (count: number) =>
    layOutPlot(chart('line', [{ data: days(count) }]), 300)?.lines[0]?.hasDots;
  expect([hasDots(16), hasDots(17)]).toEqual([true, false]);
});

test('in a combined chart, the first series is drawn as bars by default, and each axis has its own values', () => {
  const both = layOutPlot(chart('combo', [{ data: [2, 4] }, { data: [200, 400], axis: 'right' }]), 300);
  expect(both?.bars.map(({ series }) => series)).toEqual([0, 0]);
  expect(both?.lines.map(({ series }) => series)).toEqual([1]);
  expect(both?.grid.map(({ value }) => value)).toEqual([0, 1, 2, 3, 4]);
  expect(both?.rightTicks.map(({ value }) => value)).toEqual([100, 200, 300, 400, 500]);
  // The second axis takes 44 at the right, where a single one leaves a margin of 10.
  expect(both?.width).toBe(300 - 44 - 44);

  const allRight = layOutPlot(chart('combo', [{ data: [-2, 4], axis: 'right' }]), 300);
  expect(allRight?.rightTicks).toEqual([]);
  const [below, above] = allRight?.bars ?? [];
  // The bars of -2 and 4 meet at zero, so the lower one begins where the upper one ends.
  expect(below?.y).toBeCloseTo((above?.y ?? 0) + (above?.height ?? 0));
});
