/*
 * Turns the JSON of a chart into a typed object, or into null if anything in it is invalid. Small
 * readers each check one kind of value and throw through `check`, and `parseChartSpec` catches
 * that. `readChart` reads the common fields first, and then those that depend on the type. Results
 * are built field by field, so unknown fields disappear without an error.
 */
import { isRecord, parseJson } from '@/services/parse';

type CommonFields = {
  title: string;
  unit?: string;
  note?: string;
  /** "independent" values can't be compared, so they are shown without bars. */
  comparison?: 'comparable' | 'independent';
  sources?: { label: string; url: string }[];
  yLabel?: string;
  /** Checked, but not shown. */
  source?: string;
};

export type ChartSeries = {
  /** Empty if the series has no name. */
  name: string;
  data: number[];
  kind?: 'bar' | 'line';
  axis?: 'left' | 'right';
};

export type ChartPoint = { x: number; y: number; size?: number; label?: string };

export type SeriesChart = CommonFields & {
  type: 'bar' | 'line' | 'pie' | 'combo';
  labels: string[];
  /** Each series has one value per label. */
  series: ChartSeries[];
  y2Label?: string;
};

export type ScatterChart = CommonFields & { type: 'scatter'; points: ChartPoint[]; xLabel?: string };

export type ChartSpec = SeriesChart | ScatterChart;

/**
 * Limits the labels of a series chart, and with them the values of each series, as well as the
 * points of a scatter chart.
 */
export const CHART_MAX_POINTS = 60;
export const CHART_MAX_SERIES = 6;
const MAX_LENGTH = 20_000;

/** Parses a chart that a reply describes as JSON. Returns null if any field is invalid. */
export function parseChartSpec(body: string): ChartSpec | null {
  const text = body.trim();
  if (!text || text.length > MAX_LENGTH) return null;
  try {
    // Models sometimes escape dollar signs, which JSON doesn't allow.
    return readChart(readRecord(parseJson(text.replaceAll('\\$', '$'))));
  } catch {
    return null;
  }
}

function readChart(chart: Fields): ChartSpec {
  const common = {
    title: readText(chart.title, 200, 1),
    unit: optional(chart.unit, (unit) => readTrimmed(unit, 24)),
    note: optional(chart.note, (note) => readTrimmed(note, 500)),
    comparison: optional(chart.comparison, oneOf('comparable', 'independent')),
    sources: optional(chart.sources, (sources) => readList(sources, 8, readSource, 0)),
    yLabel: readLabel(chart.yLabel),
    source: readLabel(chart.source, 40),
  };
  const type = oneOf('bar', 'line', 'pie', 'combo', 'scatter')(chart.type);
  if (type === 'scatter') {
    const points = readList(chart.points, CHART_MAX_POINTS, readPoint);
    return { ...common, type, points, xLabel: readLabel(chart.xLabel) };
  }

  // Labels come before the series, because their number is the length that each series must have.
  const labels = readList(chart.labels, CHART_MAX_POINTS, (label) => readTrimmed(label, 120));
  const series = readList(chart.series, CHART_MAX_SERIES, (one) => readSeries(one, labels.length));
  if (type === 'pie') check(series.length === 1 && series[0]?.data.every((value) => value >= 0));
  return { ...common, type, labels, series, y2Label: readLabel(chart.y2Label) };
}

function readSeries(value: unknown, length: number): ChartSeries {
  const series = readRecord(value);
  const data = readList(series.data, length, readNumber);
  // `readList` has already refused a longer list, so this finds a shorter one.
  check(data.length === length);
  return {
    name: readLabel(series.name) ?? '',
    data,
    kind: optional(series.kind, oneOf('bar', 'line')),
    axis: optional(series.axis, oneOf('left', 'right')),
  };
}

function readPoint(value: unknown): ChartPoint {
  const point = readRecord(value);
  const size = optional(point.size, readNumber);
  // `layOutScatter` takes the square root of sizes, which would be NaN for a negative one. Zero is
  // fine.
  check(size === undefined || size >= 0);
  return { x: readNumber(point.x), y: readNumber(point.y), size, label: readLabel(point.label) };
}

/** Allows no user name, which could be mistaken for the host. */
const WEB_LINK = /^https?:\/\/[^/@\s]*(?:\/\S*)?$/i;
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what it looks for.
const CONTROL_CHARACTER = /[\u0000-\u001f]/;

function readSource(value: unknown) {
  const { label, url } = readRecord(value);
  const address = readText(url, 2048);
  check(WEB_LINK.test(address) && !CONTROL_CHARACTER.test(address));
  return { label: readTrimmed(label, 160), url: address };
}

type Fields = Record<string, unknown>;

/**
 * Because of `asserts`, TypeScript narrows the checked value after the call, so the readers return
 * it without a cast. Undefined fails just like false.
 */
function check(isValid: boolean | undefined): asserts isValid {
  if (!isValid) throw new TypeError('This is no chart');
}

function readRecord(value: unknown): Fields {
  check(isRecord(value));
  return value;
}

function readNumber(value: unknown) {
  check(typeof value === 'number' && Number.isFinite(value));
  return value;
}

/**
 * Both limits are inclusive and count UTF-16 units, so an emoji can take up two or more.
 */
function readText(value: unknown, maxLength: number, minLength = 0) {
  check(typeof value === 'string' && value.length >= minLength && value.length <= maxLength);
  return value;
}

/**
 * Other types are passed on as they are, for `readText` to refuse. Blank text is empty once
 * trimmed, and so too short.
 */
const readTrimmed = (value: unknown, maxLength: number) =>
  readText(typeof value === 'string' ? value.trim() : value, maxLength, 1);

/**
 * An empty label is valid but counts as left out, so callers needn't distinguish the two.
 */
const readLabel = (value: unknown, maxLength = 120) =>
  value === undefined ? undefined : readText(value, maxLength) || undefined;

function readList<Item>(value: unknown, maxItems: number, read: (item: unknown) => Item, minItems = 1) {
  check(Array.isArray(value) && value.length >= minItems && value.length <= maxItems);
  // Passes on the item alone. Given directly to `map`, a reader with a second parameter would get
  // the index as its limit.
  return value.map((item) => read(item));
}

/**
 * Returns a reader, so that it can be passed to `optional`. The result is the matching option
 * itself, which has the exact type that `value` lacks.
 */
const oneOf =
  <Option extends string>(...options: Option[]) =>
  (value: unknown) => {
    const found = options.find((option) => option === value);
    check(found !== undefined);
    return found;
  };

/**
 * Only undefined counts as missing. Null goes to the reader, which refuses it.
 */
const optional = <Value>(value: unknown, read: (value: unknown) => Value) =>
  value === undefined ? undefined : read(value);
