/*
 * Checks which JSON is accepted as a chart, and that other input gives null. The cases vary two
 * small valid charts, `bars` and `scatter`, so that a failure points to the rule for the changed
 * field. `read` writes the object as JSON first, as the parser takes text.
 */
import { parseChartSpec } from './parseChartSpec';

const bars = { type: 'bar', title: 'Boats', labels: ['Skerry', 'Lunna'], series: [{ data: [3, 7] }] };
const scatter = { type: 'scatter', title: 'Boats', points: [{ x: 6, y: 0.8 }] };
const source = (url: string) => ({ sources: [{ label: 'Harbour', url }] });

const read = (chart: object) => parseChartSpec(JSON.stringify(chart));

test('reads a chart, without unknown and empty fields', () => {
  const chart = {
    ...bars,
    unit: ' kg ',
    yLabel: '',
    color: 'red',
    labels: [' Skerry ', 'Lunna'],
    series: [{ name: '', data: [3, 7], kind: 'line', width: 2 }],
    ...source('https://harbour.example/boats?x=1'),
  };
  // `toEqual` ignores keys whose value is undefined, so the empty `yLabel` counts as left out.
  expect(read(chart)).toEqual({
    ...bars,
    unit: 'kg',
    series: [{ name: '', data: [3, 7], kind: 'line' }],
    ...source('https://harbour.example/boats?x=1'),
  });
  expect(read({ ...scatter, points: [{ x: 1, y: 2, size: 0, label: '' }] })).toEqual({
    ...scatter,
    points: [{ x: 1, y: 2, size: 0 }],
  });
  // The backslash is inserted after `JSON.stringify`, which would have doubled it and so made the
  // JSON valid.
  expect(parseChartSpec(JSON.stringify({ ...bars, title: 'PRICE' }).replace('PRICE', '\\$5'))?.title).toBe(
    '$5',
  );
  expect(read({ ...bars, title: 'x'.repeat(200) })).not.toBeNull();
});

// A field set to `undefined` is missing from the JSON. `null` is written out, and is refused even
// where the field is optional.
test.each<[string, object]>([
  ['no type', { ...bars, type: undefined }],
  ['an unknown type', { ...bars, type: 'radar' }],
  ['no title', { ...bars, title: '' }],
  ['a title of 201 characters', { ...bars, title: 'x'.repeat(201) }],
  ['a unit of 25 characters', { ...bars, unit: 'x'.repeat(25) }],
  ['a blank note', { ...bars, note: ' ' }],
  ['a field of another type', { ...bars, yLabel: null }],
  ['an unknown comparison', { ...bars, comparison: 'same' }],
  ['fewer values than labels', { ...bars, series: [{ data: [3] }] }],
  ['a number in quotes', { ...bars, series: [{ data: [3, '7'] }] }],
  ['seven series', { ...bars, series: Array(7).fill({ data: [3, 7] }) }],
  ['61 labels', { ...bars, labels: Array(61).fill('a'), series: [{ data: Array(61).fill(1) }] }],
  ['a label of 121 characters', { ...bars, labels: ['x'.repeat(121), 'b'] }],
  ['a pie of two series', { ...bars, type: 'pie', series: [{ data: [3, 7] }, { data: [3, 7] }] }],
  ['a pie with a negative value', { ...bars, type: 'pie', series: [{ data: [3, -1] }] }],
  ['a point of negative size', { ...scatter, points: [{ x: 1, y: 2, size: -1 }] }],
  ['a source without an address', { ...bars, sources: [{ label: 'Harbour' }] }],
  ['a source that isn’t a web page', { ...bars, ...source('ftp://harbour.example') }],
  ['a source with a space in its address', { ...bars, ...source('https://harbour.example/a b') }],
  ["a source with a user's name", { ...bars, ...source('https://bank.example@evil.example/') }],
  ['a list around it', [bars]],
])('doesn’t draw a chart with %s', (_, chart) => {
  expect(read(chart)).toBeNull();
});

test('doesn’t draw a chart that is incomplete, too long or contains an infinite number', () => {
  const body = JSON.stringify(bars);
  // Tries each beginning of the text, from nothing to all but the last brace.
  for (let length = 0; length < body.length; length++)
    expect(parseChartSpec(body.slice(0, length))).toBeNull();
  // JSON allows this number, but it is too large for JavaScript and becomes Infinity.
  expect(parseChartSpec(body.replace('7', '1e999'))).toBeNull();
  // An unknown field is otherwise ignored, so it is the length alone that makes this null.
  expect(parseChartSpec(body.replace('{', `{"more":"${'x'.repeat(20_000)}",`))).toBeNull();
});
