/**
 * `settledLength` finds how much of a streamed reply can't change any more, so that only the rest is read again: in
 * "One\n\nTwo\n\nThr", everything before "Thr". Code, formulas, thoughts and markers aren't cut.
 */

import { findFencedCode } from '@/markdown/data/fencedCode';
import { findFormulas } from '@/markdown/data/math/math';
import { findServiceMarkers } from './incompleteMarker';
import { findInternalText } from './internalText';
import { findUnfencedCode } from './unfencedCode';

/**
 * Matches the blank line after a paragraph, unless it may be within a link, JSON or a marker, as after a colon. After a
 * "]", it only counts if that ends a reference such as "[1]".
 */
const PARAGRAPH_END = /(?:[^\s:,{([\]]|\d\])\n\n+(?![\s,:{}()[\]"'<!]|https?:|image:)/gi;

/** All text from "[CANVAS_PATCH]" to "[/CANVAS_PATCH]" is removed, so the reply is only cut before such a marker. */
const OPEN_ENDED_MARKER = /\[(?:CANVAS_(?!OPEN)|MEETING_TRANSCRIPT\])/;

/** `findServiceMarkers` doesn't find these markers. */
const BARE_MARKER = /\[(?:KEEPALIVE|AGENT_NARRATION_END)\]/g;

type Range = { start: number; end: number };

/** A "$" in code doesn't begin a formula, so code is replaced with spaces. */
function findMath(text: string, code: Range[]): Range[] {
  const prose = code.reduce(
    (rest, { start, end }) => rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end),
    text,
  );
  const isStreaming = true;
  const { found, end } = findFormulas(prose, isStreaming);
  const formulas = found.map(({ start, source }) => ({ start, end: start + source.length }));
  // `end` is where an unfinished formula begins, or else the end of the text.
  return [...formulas, { start: end, end: text.length }];
}

export function settledLength(text: string): number {
  const withoutMarkers = replaceMarkersWithSpaces(text).replace(BARE_MARKER, (marker, at) =>
    spacesFor(text, at, marker.length),
  );
  const openEndedStart = withoutMarkers.search(OPEN_ENDED_MARKER);
  const limit = openEndedStart < 0 ? withoutMarkers.length : openEndedStart;
  const code = findFencedCode(withoutMarkers);
  const unbreakable = [
    ...code,
    // These two look for markers and tags, so they need the original text.
    ...findUnfencedCode(text),
    ...findInternalText(text),
    ...findMath(withoutMarkers, code),
  ];
  const paragraphEnds = [...withoutMarkers.matchAll(PARAGRAPH_END)].map(
    ({ 0: match, index }) => index + match.length,
  );
  return (
    // `at <= end`: code at the end of the text may continue.
    paragraphEnds.findLast(
      (at) => at <= limit && !unbreakable.some(({ start, end }) => start < at && at <= end),
    ) ?? 0
  );
}

/** Hides the fences in markers, but keeps all positions. The result ends before an incomplete marker. */
function replaceMarkersWithSpaces(text: string) {
  let result = '';
  for (const { start, end } of findServiceMarkers(text)) {
    result += text.slice(result.length, start);
    if (end === null) return result;
    result += spacesFor(text, start, end - start + 1);
  }
  return result + text.slice(result.length);
}

/** In "```[STATUS:x] Text", the spaces begin with a line break, so that "Text" isn't part of the fence. */
const spacesFor = (text: string, at: number, length: number) =>
  (/(?:```|~~~)[ \t]*$/.test(text.slice(Math.max(0, at - 8), at)) ? '\n' : '').padEnd(length);
