import { findFencedCode } from '@/markdown/data/fencedCode';
import { findFormulas } from '@/markdown/data/math/math';
import { findServiceMarkers } from './incompleteMarker';
import { findInternalText } from './internalText';
import { findUnfencedCode } from './unfencedCode';

/**
 * Matches a blank line at which the text can be cut, as nothing spans it. After a tag such as "[MEETING_TOPICS]" it
 * can't be cut, because the tag is removed together with its line break.
 */
const PARAGRAPH_END = /(?:[^\s:,{([\]]|\d\])\n\n+(?![\s,:{}()[\]"'<!]|https?:|image:)/gi;

/** Markers that may remove all the text after them. */
const OPEN_ENDED_MARKER = /\[(?:CANVAS_(?!OPEN)|MEETING_TRANSCRIPT\])/;

const BARE_TAG = /\[(?:KEEPALIVE|AGENT_NARRATION_END)\]/g;

type Range = { start: number; end: number };

/** Formulas can contain blank lines if they are on lines of their own. */
function findMath(text: string, code: Range[]): Range[] {
  const prose = code.reduce(
    (rest, { start, end }) => rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end),
    text,
  );
  const { found, end } = findFormulas(prose, true);
  const formulas = found.map(({ start, source }) => ({ start, end: start + source.length }));
  return [...formulas, { start: end, end: text.length }];
}

/** Returns how much of a growing text can't change any more, so that it is read only once. */
export function settledLength(text: string): number {
  const rest = withoutMarkerText(text).replace(BARE_TAG, (note, at) => spacesFor(text, at, note.length));
  const openEndedStart = rest.search(OPEN_ENDED_MARKER);
  const limit = openEndedStart < 0 ? rest.length : openEndedStart;
  const code = findFencedCode(rest);
  const unbreakable = [
    ...code,
    ...findUnfencedCode(text),
    ...findInternalText(text),
    ...findMath(rest, code),
  ];
  const ends = [...rest.matchAll(PARAGRAPH_END)].map(({ 0: match, index }) => index + match.length);
  return (
    ends.findLast((at) => at <= limit && !unbreakable.some(({ start, end }) => start < at && at <= end)) ?? 0
  );
}

/** Replaces markers with spaces, up to the first one without an end, as they may contain fences. */
function withoutMarkerText(text: string) {
  let result = '';
  for (const { start, end } of findServiceMarkers(text)) {
    result += text.slice(result.length, start);
    if (end === null) return result;
    result += spacesFor(text, start, end - start + 1);
  }
  return result + text.slice(result.length);
}

/**
 * Returns spaces in place of a marker. After a fence, they begin with a line break, because the marker ended that line.
 */
const spacesFor = (text: string, at: number, length: number) =>
  (/(?:```|~~~)[ \t]*$/.test(text.slice(Math.max(0, at - 8), at)) ? '\n' : '').padEnd(length);
