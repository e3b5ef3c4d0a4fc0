import { countFenceLines } from '../extractCode';
import { normalizeLine } from './lineSearch';

/** A fence or a page is opened, and never closed. */
export const lacksItsEnd = (text: string) =>
  countFenceLines(text) % 2 === 1 ||
  (/<html[\s>]/i.test(text) &&
    (!/<\/html>/i.test(text) || (/<body[\s>]/i.test(text) && !/<\/body>/i.test(text))));

const LONGEST_LINE = 300;
const DOTS = String.raw`(?:\.{3}|…)`;
/** Where a comment or a bracket begins the line, also in a list, in a table or in stars. */
const NOTE = String.raw`^[\s>*_|-]*(?:[[(（]|//|\{?/\*|<!--|[#%;]|--|${DOTS})[\s[(#/]*`;
const STAND_INS = [
  // Nothing but "...", also as "// ..." or "| ... | ... |". A line to sign on has more dots.
  String.raw`^(?:[^\p{L}\p{N}.…]*${DOTS})+[^\p{L}\p{N}.…]*$`,
  // "[... the other ports ...]", "// ...", "function load() { ... }", in whatever language
  String.raw`(?:^[\s>*_|-]*[[(（]|[{[]\s)\s*${DOTS}(?:\s|\*/)|(?:(?<!:)//|/\*|<!--|#)\s*${DOTS}`,
  `${NOTE}(?:the )?(?:(?:rest|remainder) of|existing code|बाकी|बाँकी|বাকি)`,
  String.raw`${NOTE}(?!.*\bif\b).*\b(?:unchanged|omitted|the same|as before)[^\p{L}\p{N}]*$`,
].map((pattern) => new RegExp(pattern, 'iu'));

/** Whether a line says that it stands for others. One of the old text's own doesn't. */
export function leavesSomethingOut(text: string, oldText: string): boolean {
  const own = new Set(oldText.split('\n').map(normalizeLine));
  return text
    .split('\n')
    .some(
      (line) =>
        line.length <= LONGEST_LINE &&
        STAND_INS.some((standIn) => standIn.test(line)) &&
        !own.has(normalizeLine(line)),
    );
}
