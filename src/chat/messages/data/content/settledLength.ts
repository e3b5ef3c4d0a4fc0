/**
 * `settledLength` finds how much of a streamed reply can't change any more, so that only the rest is read again with
 * each update: in "One\n\nTwo\n\nThr", everything before "Thr". Code, formulas, thoughts and markers aren't cut.
 */

import { findFencedCode } from '@/markdown/data/fencedCode';
import { findFormulas } from '@/markdown/data/math/math';
import { findServiceMarkers } from './incompleteMarker';
import { findInternalText } from './internalText';
import { findUnfencedCode } from './unfencedCode';

/**
 * Matches the end of a paragraph and the blank line after it, but no blank line within a link, JSON or a marker. "]"
 * may only follow a digit, as in "[1]".
 */
const PARAGRAPH_END = /(?:[^\s:,{([\]]|\d\])\n\n+(?![\s,:{}()[\]"'<!]|https?:|image:)/gi;

/** Markers that may remove all the text after them. So the text is only cut before the first one. */
const OPEN_ENDED_MARKER = /\[(?:CANVAS_(?!OPEN)|MEETING_TRANSCRIPT\])/;

/** Markers without a ":", which `findServiceMarkers` doesn't find. */
const BARE_MARKER = /\[(?:KEEPALIVE|AGENT_NARRATION_END)\]/g;

type Range = { start: number; end: number };

/** Formulas can contain blank lines. A "$" in code isn't one, so code is replaced with spaces. */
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
    ...findUnfencedCode(text),
    ...findInternalText(text),
    ...findMath(withoutMarkers, code),
  ];
  const paragraphEnds = [...withoutMarkers.matchAll(PARAGRAPH_END)].map(
    ({ 0: match, index }) => index + match.length,
  );
  return (
    // `at <= end`: code and formulas at the end of the text may continue there.
    paragraphEnds.findLast(
      (at) => at <= limit && !unbreakable.some(({ start, end }) => start < at && at <= end),
    ) ?? 0
  );
}

/** Keeps the positions in the text, but hides fences in markers. The result ends before an incomplete marker. */
function replaceMarkersWithSpaces(text: string) {
  let result = '';
  for (const { start, end } of findServiceMarkers(text)) {
    result += text.slice(result.length, start);
    if (end === null) return result;
    result += spacesFor(text, start, end - start + 1);
  }
  return result + text.slice(result.length);
}

/** After a fence, as in "```[STATUS:x]", the first space is a line break, as `withFencesOnOwnLines` adds one there. */
const spacesFor = (text: string, at: number, length: number) =>
  (/(?:```|~~~)[ \t]*$/.test(text.slice(Math.max(0, at - 8), at)) ? '\n' : '').padEnd(length);
