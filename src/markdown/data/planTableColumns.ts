export type TableColumnPlan = {
  /** In whole points. */
  widths: number[];
  scrolls: boolean;
};

const CHARACTER_WIDTH = 7.4;
const CELL_PADDING = 24;
const MAX_CHARACTERS = 28;
/** Headers are wider, because their font is heavier. */
const HEADER_FACTOR = 1.08;
const MIN_NATURAL_WIDTH = 104;
const MIN_SHRUNK_WIDTH = 96;

/**
 * A narrow table is stretched to the available width. A wide one is shrunk, or scrolls if its columns would become too
 * narrow to read.
 */
export function planTableColumns(headers: string[], rows: string[][], available: number): TableColumnPlan {
  const count = rows.reduce((most, row) => Math.max(most, row.length), headers.length);
  if (count === 0 || !(available > 0)) return { widths: [], scrolls: false };

  const natural = Array.from({ length: count }, (_, column) => naturalWidth(column, headers, rows));
  const total = sum(natural);
  const proportional = natural.map((width) => (width * available) / total);
  if (total <= available) return { widths: toWholePoints(proportional, available), scrolls: false };
  if (count * MIN_SHRUNK_WIDTH > available) return { widths: natural, scrolls: true };
  return { widths: toWholePoints(shrink(natural, proportional, available), available), scrolls: false };
}

function naturalWidth(column: number, headers: string[], rows: string[][]) {
  let longest = longestLine(headers[column]) * HEADER_FACTOR;
  for (const row of rows) longest = Math.max(longest, longestLine(row[column]));
  const text = Math.min(longest, MAX_CHARACTERS) * CHARACTER_WIDTH;
  return Math.max(MIN_NATURAL_WIDTH, Math.ceil(text + CELL_PADDING));
}

const longestLine = (text = '') => Math.max(...text.split('\n').map((line) => line.trim().length));

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** Keeps each column at least as wide as `MIN_SHRUNK_WIDTH`. The other columns share the remaining width. */
function shrink(natural: number[], start: number[], available: number) {
  let widths = start;
  for (let round = 0; round < natural.length; round++) {
    const isPinned = widths.map((width) => width <= MIN_SHRUNK_WIDTH);
    const pinned = isPinned.filter(Boolean).length;
    if (!pinned) break;
    const remaining = available - pinned * MIN_SHRUNK_WIDTH;
    const flexibleWidth = sum(natural.filter((_, column) => !isPinned[column]));
    const next = natural.map((width, column) =>
      isPinned[column] ? MIN_SHRUNK_WIDTH : (width * remaining) / flexibleWidth,
    );
    const isStable = next.every((width, column) => Math.abs(width - (widths[column] ?? 0)) < 0.01);
    if (isStable) break;
    widths = next;
  }
  return widths;
}

/** Rounds the widths down, and gives the remaining points to the first columns. */
function toWholePoints(widths: number[], available: number) {
  const whole = widths.map(Math.floor);
  const leftOver = Math.round(available) - sum(whole);
  return whole.map((width, column) => (column < leftOver ? width + 1 : width));
}
