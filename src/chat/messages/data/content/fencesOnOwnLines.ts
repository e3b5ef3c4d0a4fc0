import { findJsonValueEnd, isJsonOpener } from '@/turns/data/marks/markerScanner';

// The service inserts its markers anywhere, but markdown needs code fences on lines of their own. So "[STATUS:x]```js"
// becomes "[STATUS:x]\n```js", and "```[STATUS:x]" becomes "```\n[STATUS:x]".

const MARKER_THEN_FENCE = /^\[[A-Z].*(?:```|~~~).*/gm;
const FENCE_THEN_MARKER = /^([ \t>]*(?:`{3,}|~{3,}))[ \t]*(\[[A-Z].*)/gm;

export function withFencesOnOwnLines(content: string): string {
  const text = separateClosingFences(content);
  const hasMarkerAtFence = /\][ \t]*(?:```|~~~)|(?:```|~~~)[ \t]*\[/.test(text);
  if (!hasMarkerAtFence) return text;
  return text
    .replace(MARKER_THEN_FENCE, (line) => {
      const end = markersEnd(line);
      return /^(?:```|~~~)/.test(line.slice(end)) ? `${line.slice(0, end)}\n${line.slice(end)}` : line;
    })
    .replace(FENCE_THEN_MARKER, (line, fence: string, rest: string) => {
      const end = markersEnd(rest);
      const hasMarker = end > 0;
      // In "```[KEEPALIVE]js", the code's language must stay in the fence's line.
      const isLanguageNext = /^[a-z][\w+#-]*$/.test(rest.slice(end));
      return hasMarker && !isLanguageNext ? `${fence}\n${rest}` : line;
    });
}

/** Matches a line that begins with a fence, also in a quotation ("> ```") or in a list ("1. ```js"). */
const FENCE_LINE = /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(`{3,})[^`]*$/;
/** Matches "print(2)```", but not "+```", which is a line of a diff. */
const CODE_THEN_FENCE = /^(?![-+]`)([^`]*[^`\s])(`{3,})[ \t]*$/;

/** "print(2)```" becomes "print(2)\n```". */
function separateClosingFences(text: string) {
  const hasFenceAfterText = /[^`\s]```[ \t]*$/m.test(text);
  if (!hasFenceAfterText) return text;
  let openFence = '';
  return text
    .split('\n')
    .map((line) => {
      const [, fence = ''] = FENCE_LINE.exec(line) ?? [];
      if (fence) openFence = openFence ? '' : fence;
      const isCode = openFence && !fence;
      const [, code = '', closingFence = ''] = (isCode && CODE_THEN_FENCE.exec(line)) || [];
      if (!closingFence || closingFence !== openFence) return line;
      openFence = '';
      return `${code}\n${closingFence}`;
    })
    .join('\n');
}

/** Returns the position after the markers with which a line begins: 10 for "[STATUS:x]```js". */
function markersEnd(line: string): number {
  // The flag `y` makes this match only at `lastIndex`.
  const markerStart = /\[[A-Z][A-Z_\d]+(?::|(?=\]))/y;
  let end = 0;
  while (markerStart.test(line)) {
    const payloadStart = markerStart.lastIndex;
    // A "]" in a marker's JSON doesn't end the marker.
    const valueEnd = isJsonOpener(line[payloadStart]) ? findJsonValueEnd(line, payloadStart) : payloadStart;
    const bracket = valueEnd === null ? -1 : line.indexOf(']', valueEnd);
    if (bracket < 0) break;
    end = bracket + 1;
    while (line[end] === ' ') end++;
    markerStart.lastIndex = end;
  }
  return end;
}
