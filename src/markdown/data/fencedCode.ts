export type FencedCode = {
  start: number;
  end: number;
  /** Its last fence hasn't come: everything to the end of the text is code. */
  isOpen: boolean;
  /** Where its own two fences stand. */
  marks: { start: number; end: number }[];
  /** The longest fence within it that could end it. */
  innerFence: string;
};

/** A line that opens or closes a block, and what stands behind its marks. */
type FenceLine = { start: number; end: number; info: string };

const FENCE = /(`{3,}|~{3,})([^\n]*)/g;

/** In a list or a quote a fence stands behind their marks. */
const BEFORE_FENCE = /^(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*$/;

/** Where fenced code stands, fences included. */
export function findFencedCode(text: string): FencedCode[] {
  const found: FencedCode[] = [];
  const open: (FenceLine & { marks: string })[] = [];
  let code: FencedCode | null = null;
  for (const { 0: line, 1: marks = '', 2: info = '', index } of text.matchAll(FENCE)) {
    const start = text.lastIndexOf('\n', index) + 1;
    if (!BEFORE_FENCE.test(text.slice(start, index))) continue;
    const around = open.at(-1);
    const fence = { start, end: index + line.length, info };
    if (!code || !around) {
      const isInlineCode = marks.startsWith('`') && info.includes('`');
      if (isInlineCode) continue;
      code = {
        start,
        end: text.length,
        isOpen: true,
        marks: [{ start: index, end: index + marks.length }],
        innerFence: '',
      };
      open.push({ ...fence, marks });
      continue;
    }
    if (!marks.startsWith(around.marks)) continue;
    if (opensWithin(text, around, fence)) open.push({ ...fence, marks });
    else if (info.trim()) continue;
    else open.pop();

    if (open.length > 0) {
      if (marks.length > code.innerFence.length) code.innerFence = marks;
    } else {
      code.marks.push({ start: index, end: index + marks.length });
      found.push({ ...code, end: fence.end, isOpen: false });
      code = null;
    }
  }
  if (code) found.push(code);
  return found;
}

const isDocument = (info: string) => /^\s*(?:markdown|md|mdx)\b/i.test(info);
const isPlainText = (info: string) => /^\s*(?:$|(?:text|txt|plaintext)\b)/i.test(info);

const EMPTY_LINE = /(?:^|\n)[ \t>]*\n$/;
/** A heading, or "Install it:". */
const LEADS_TO_CODE = /(?:^|\n)[ \t>]*(?:#{1,6} [^\n]*|[^\n]*:[*_ \t]*)\n$/;
/** Lines up to the next fence, none of them empty. */
const CODE_TO_ITS_END =
  /(?:\n(?![ \t>]*\n|(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*(?:`{3}|~{3}))[^\n]*)+\n[ \t>]*(?:`{3,}|~{3,})[ \t]*(?=\n|$)/y;

/**
 * Models put a whole document or a prompt into a fence, and the code in it into fences that are no shorter. One with a
 * label opens such code. So does one without, in a document, if it stands between an empty line and code. Where it is
 * indented, or right below what leads to code, it may as well end the document: there the code has to end soon.
 */
export function opensWithin(text: string, around: FenceLine, { start, end, info }: FenceLine) {
  if (info.trim()) return !info.includes('`') && (isDocument(around.info) || isPlainText(around.info));
  if (!isDocument(around.info)) return false;
  const before = text.slice(Math.max(0, start - 80), start);
  if (EMPTY_LINE.test(before) && /^\n[ \t>]*[^\s>`~]/.test(text.slice(end, end + 80))) return true;
  const indentOf = (line: string) => line.search(/[`~]/);
  const isIndented = indentOf(text.slice(start, end)) > indentOf(text.slice(around.start, around.end));
  CODE_TO_ITS_END.lastIndex = end;
  return (isIndented || LEADS_TO_CODE.test(before)) && CODE_TO_ITS_END.test(text);
}

/** The text with its prose changed; fenced code stays as it was written. */
export const changeProse = (text: string, change: (prose: string) => string) =>
  changeBeside(findFencedCode(text), text, change);

/** The text with everything changed but these parts of it. */
export function changeBeside(
  parts: { start: number; end: number }[],
  text: string,
  change: (rest: string) => string,
): string {
  let changed = '';
  let position = 0;
  for (const { start, end } of parts) {
    changed += change(text.slice(position, start)) + text.slice(start, end);
    position = end;
  }
  return changed + change(text.slice(position));
}
