import { withPlainSigns } from '@/services/forSearch';

export const isBlank = (line: string) => line.trim() === '';

export const normalizeLine = (line: string) => line.trim().replace(/\s+/g, ' ');

export const indentOf = (line: string) => line.slice(0, line.length - line.trimStart().length);

/** Whether some lines stand in a document from this line on. */
export type Matcher = (start: number) => boolean;

export const exactly =
  (lines: string[], pattern: string[]): Matcher =>
  (start) =>
    pattern.length > 0 && pattern.every((line, index) => lines[start + index] === line);

/** The same letter may be written in two ways, such as "ü" and the Hindi "ड़". */
const looseLine = (line: string) => withPlainSigns(normalizeLine(line)).normalize();

/** What an edit writes anew, with the document's quotes around the words that it has only repeated. */
export function keepQuotes(next: string, old: string, found: string): string {
  const own = new Set(found.match(QUOTED_WORD));
  const repeated = new Set(old.match(QUOTED_WORD));
  const twins = new Map<string, string | null>();
  for (const word of own) {
    const plain = withPlainSigns(word);
    // A quote between spaces doesn't tell whether it opens or closes.
    twins.set(plain, twins.has(plain) ? null : word);
  }
  return next.replace(QUOTED_WORD, (word) =>
    repeated.has(word) && !own.has(word) ? (twins.get(withPlainSigns(word)) ?? word) : word,
  );
}

const QUOTED_WORD = /[^\s'"‘’‚‛“”„‟«»]*['"‘’‚‛“”„‟«»]\S*/g;

/** Apart from white space and ways to write a sign. Blank lines alone would match anywhere, and so match nowhere. */
export function loosely(lines: string[], pattern: string[]): Matcher {
  const wanted = pattern.map(looseLine);
  if (wanted.every(isBlank)) return () => false;
  return (start) =>
    wanted.every((line, index) => {
      const found = lines[start + index];
      return found !== undefined && looseLine(found) === line;
    });
}

export function findMatches(matches: Matcher, first: number, last: number): number[] {
  const starts = [];
  for (let start = Math.max(0, first); start <= last; start++) if (matches(start)) starts.push(start);
  return starts;
}

/** Moves lines from the depth at which the model wrote them to the depth that the document has there. */
export function reindentReplacement(lines: string[], from: string, to: string): string[] {
  return lines.map((line) => {
    if (isBlank(line)) return line;
    const shallower = from.length - indentOf(line).length;
    return shallower > 0 ? to.slice(shallower) + line.trimStart() : to + line.slice(from.length);
  });
}

/** Not `splice`: a long replacement would be more arguments than a call can take. */
export const replaceLines = (lines: string[], start: number, count: number, replacement: string[]) =>
  lines.slice(0, start).concat(replacement, lines.slice(start + count));
