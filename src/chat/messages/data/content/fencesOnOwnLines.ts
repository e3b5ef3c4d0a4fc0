import { findJsonValueEnd, isJsonOpener } from '@/turns/data/marks/markerScanner';

const MARKER_THEN_FENCE = /^\[[A-Z].*(?:```|~~~).*/gm;
const FENCE_THEN_MARKER = /^([ \t>]*(?:`{3,}|~{3,}))[ \t]*(\[[A-Z].*)/gm;

/**
 * Puts code fences on lines of their own, as markdown requires. The service inserts its markers anywhere:
 * "[STATUS:x]```js" becomes "[STATUS:x]\n```js", and "```[STATUS:x]" becomes "```\n[STATUS:x]".
 */
export function withFencesOnOwnLines(content: string): string {
  const text = separateClosingFences(content);
  if (!/\][ \t]*(?:```|~~~)|(?:```|~~~)[ \t]*\[/.test(text)) return text;
  return text
    .replace(MARKER_THEN_FENCE, (line) => {
      const end = markersEnd(line);
      return /^(?:```|~~~)/.test(line.slice(end)) ? `${line.slice(0, end)}\n${line.slice(end)}` : line;
    })
    .replace(FENCE_THEN_MARKER, (line, fence: string, rest: string) => {
      const end = markersEnd(rest);
      // In "```[KEEPALIVE]js", the language follows the marker, so they stay in one line.
      return end === 0 || /^[a-z][\w+#-]*$/.test(rest.slice(end)) ? line : `${fence}\n${rest}`;
    });
}

/** Moves a closing fence that follows code to the next line, as in "print(2)```". "+```" is a line of a diff. */
function separateClosingFences(text: string) {
  if (!/[^`\s]```[ \t]*$/m.test(text)) return text;
  let open = '';
  return text
    .split('\n')
    .map((line) => {
      const [, fence = ''] = /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(`{3,})[^`]*$/.exec(line) ?? [];
      if (fence) open = open ? '' : fence;
      const [, code = '', end = ''] =
        (open && !fence && /^(?![-+]`)([^`]*[^`\s])(`{3,})[ \t]*$/.exec(line)) || [];
      if (!end || end !== open) return line;
      open = '';
      return `${code}\n${end}`;
    })
    .join('\n');
}

/** Returns the position after the markers with which a line begins. */
function markersEnd(line: string): number {
  const heads = /\[[A-Z][A-Z_\d]+(?::|(?=\]))/y;
  let end = 0;
  while (heads.test(line)) {
    const payload = heads.lastIndex;
    const valueEnd = isJsonOpener(line[payload]) ? findJsonValueEnd(line, payload) : payload;
    const bracket = valueEnd === null ? -1 : line.indexOf(']', valueEnd);
    if (bracket < 0) break;
    end = bracket + 1;
    while (line[end] === ' ') end++;
    heads.lastIndex = end;
  }
  return end;
}
