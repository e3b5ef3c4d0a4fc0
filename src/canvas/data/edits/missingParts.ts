import { countFenceLines } from '../extractCode';
import { normalizeLine } from './lineSearch';

// Recognises a new text that would delete parts of the document, because it is incomplete.

/** Whether a fence or an HTML page is never closed. */
export const isCutOff = (text: string) =>
  countFenceLines(text) % 2 === 1 ||
  (/<html[\s>]/i.test(text) &&
    (!/<\/html>/i.test(text) || (/<body[\s>]/i.test(text) && !/<\/body>/i.test(text))));

const MAX_PLACEHOLDER_LENGTH = 300;
const DOTS = String.raw`(?:\.{3}|…)`;
/** Matches the beginning of a comment or a bracket, such as "// ", "- [" or "| <!-- ", but not a checkbox. */
const NOTE_START = String.raw`^[\s>*_|-]*(?:\[(?![ x]\])|[(（]|//|\{?/\*|<!--|[#%;]|--|${DOTS})[\s[(#/]*`;
const PLACEHOLDERS = [
  // Only "...", also as "// ..." or "| ... | ... |", but not ".....", which may be for a signature.
  String.raw`^(?:[^\p{L}\p{N}.…]*${DOTS})+[^\p{L}\p{N}.…]*$`,
  // "[... the other ports ...]", "// ..." or "function load() { ... }", in any language
  String.raw`(?:^[\s>*_|-]*[[(（]|[{[]\s)\s*${DOTS}(?:\s|\*/)|(?:(?<!:)//|/\*|<!--|#)\s*${DOTS}`,
  // "// rest of the code", but not the heading "## The rest of the week"
  `(?!##)${NOTE_START}(?:the )?(?:(?:rest|remainder) of|existing code|बाकी|बाँकी|বাকি)`,
  // "// helpers unchanged", but not "// skip if unchanged"
  String.raw`${NOTE_START}(?!.*\bif\b).*\b(?:unchanged|omitted|the same|as before)[^\p{L}\p{N}]*$`,
].map((pattern) => new RegExp(pattern, 'iu'));

/** Whether the new text lacks old lines, and has a placeholder for them, such as "// ... existing code ...". */
export function hasPlaceholders(text: string, oldText: string): boolean {
  const linesOf = (one: string) => one.split('\n').map(normalizeLine);
  const [lines, old] = [linesOf(text), linesOf(oldText)];
  const [newLines, oldLines] = [new Set(lines), new Set(old)];
  return (
    old.some((line) => !newLines.has(line)) &&
    lines.some(
      (line) =>
        line.length <= MAX_PLACEHOLDER_LENGTH &&
        !oldLines.has(line) &&
        PLACEHOLDERS.some((placeholder) => placeholder.test(line)),
    )
  );
}
