import { withPlainSigns } from '@/services/normalizeForSearch';

// Finds lines that an edit names, even if the model hasn't copied them exactly.

export const isBlank = (line: string) => line.trim() === '';

export const normalizeLine = (line: string) => line.trim().replace(/\s+/g, ' ');

export const indentOf = (line: string) => line.slice(0, line.length - line.trimStart().length);

/** Whether the searched lines begin at the line `start` of a document. */
export type Matcher = (start: number) => boolean;

export const matchExactly =
  (lines: string[], searchedLines: string[]): Matcher =>
  (start) =>
    searchedLines.length > 0 && searchedLines.every((line, index) => lines[start + index] === line);

/** `normalize` is for letters that Unicode can write in two ways, such as "ü" and the Hindi "ड़". */
const looseLine = (line: string) => withPlainSigns(normalizeLine(line)).normalize();

/**
 * Models often type straight quotation marks where the document has curly ones. If the model has searched for "Tern"
 * and the document has “Tern” (`found`), the replacement gets “Tern”, too.
 */
export function restoreQuotes(replacement: string, searched: string, found: string): string {
  const documentWords = new Set(found.match(QUOTED_WORD));
  const searchedWords = new Set(searched.match(QUOTED_WORD));
  const originalByPlainWord = new Map<string, string | null>();
  for (const word of documentWords) {
    const plain = withPlainSigns(word);
    // If two words only differ in their quotation marks, it's unclear which one was meant.
    originalByPlainWord.set(plain, originalByPlainWord.has(plain) ? null : word);
  }
  return replacement.replace(QUOTED_WORD, (word) =>
    searchedWords.has(word) && !documentWords.has(word)
      ? (originalByPlainWord.get(withPlainSigns(word)) ?? word)
      : word,
  );
}

const QUOTED_WORD = /[^\s'"‘’‚‛“”„‟«»]*['"‘’‚‛“”„‟«»]\S*/g;

/**
 * Ignores indentation, repeated spaces and variants of a character, such as quotation marks. Blank lines alone never
 * match.
 */
export function matchLoosely(lines: string[], searchedLines: string[]): Matcher {
  const wanted = searchedLines.map(looseLine);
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

/**
 * Changes the indentation from the model's (`from`) to the document's (`to`). A line that has less than `from` also
 * gets less than `to`.
 */
export function reindentReplacement(lines: string[], from: string, to: string): string[] {
  return lines.map((line) => {
    if (isBlank(line)) return line;
    const missingIndent = from.length - indentOf(line).length;
    return missingIndent > 0 ? to.slice(missingIndent) + line.trimStart() : to + line.slice(from.length);
  });
}

/** `splice` fails if the replacement has very many lines. */
export const replaceLines = (lines: string[], start: number, count: number, replacement: string[]) =>
  lines.slice(0, start).concat(replacement, lines.slice(start + count));
