import { findFencedCode } from '@/markdown/data/fencedCode';
import { findFormulas } from '@/markdown/data/math/math';
import { findAnnouncedCode } from './announcedCode';
import { findServiceMarkers } from './halfMarker';
import { findWorkings } from './workings';

/** A blank line which nothing that is read from the text reaches across. A bare tag may take it along. */
const PARAGRAPH_END = /(?:[^\s:,{([\]]|\d\])\n\n+(?![\s,:{}()[\]"'<!]|https?:|image:)/gi;

/** Marks that may take along all the text behind them. */
const BLOCK = /\[(?:CANVAS_(?!OPEN)|MEETING_TRANSCRIPT\])/;

const BARE_NOTE = /\[(?:KEEPALIVE|AGENT_NARRATION_END)\]/g;

type Part = { start: number; end: number };

/** Formulas that stand apart may have empty lines. */
function findMath(text: string, code: Part[]): Part[] {
  const prose = code.reduce(
    (rest, { start, end }) => rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end),
    text,
  );
  const { found, end } = findFormulas(prose, true);
  const whole = found.map(({ start, source }) => ({ start, end: start + source.length }));
  return [...whole, { start: end, end: text.length }];
}

/** How much of a growing text can be read once and for all. */
export function settledLength(text: string): number {
  const rest = withBlankMarkers(text).replace(BARE_NOTE, (note, at) => blanksAt(text, at, note.length));
  const block = rest.search(BLOCK);
  const limit = block < 0 ? rest.length : block;
  const code = findFencedCode(rest);
  const whole = [...code, ...findAnnouncedCode(text), ...findWorkings(text), ...findMath(rest, code)];
  const ends = [...rest.matchAll(PARAGRAPH_END)].map(({ 0: match, index }) => index + match.length);
  return ends.findLast((at) => at <= limit && !whole.some(({ start, end }) => start < at && at <= end)) ?? 0;
}

/** Blanks in the place of markers, up to the first without an end: code may begin behind one, or in one. */
function withBlankMarkers(text: string) {
  let blank = '';
  for (const { start, end } of findServiceMarkers(text)) {
    blank += text.slice(blank.length, start);
    if (end === null) return blank;
    blank += blanksAt(text, start, end - start + 1);
  }
  return blank + text.slice(blank.length);
}

/** Behind a fence a marker ends the line. */
const blanksAt = (text: string, at: number, length: number) =>
  (/(?:```|~~~)[ \t]*$/.test(text.slice(Math.max(0, at - 8), at)) ? '\n' : '').padEnd(length);
