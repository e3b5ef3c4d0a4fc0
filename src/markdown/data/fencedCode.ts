/** Code between lines such as "```js" and "```". The positions include these lines. */
export type FencedCode = {
  start: number;
  end: number;
  /** Whether the closing fence is missing, so that the code continues to the end of the text. */
  isOpen: boolean;
  /** The positions of the opening and closing fence marks. */
  marks: { start: number; end: number }[];
  /**
   * The longest fence of other code within this code. `mergeMarkdownFences` makes the outer fence longer, or the parser
   * would end the code there.
   */
  innerFence: string;
};

/** A line with a fence. `info` is the text after its marks, such as "js". */
type FenceLine = { start: number; end: number; info: string };

const FENCE = /(`{3,}|~{3,})([^\n]*)/g;

/** Matches the indentation, and the marks of quotations and list items, before a fence. */
const BEFORE_FENCE = /^(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*$/;

/**
 * Finds the outermost fenced code. Replies often put a document that contains code into a fence: the lines "```md",
 * "```js", "```" and "```" are a single piece of code.
 */
export function findFencedCode(text: string): FencedCode[] {
  const found: FencedCode[] = [];
  // The fences that are open at the current line, the outermost first.
  const openFences: (FenceLine & { marks: string })[] = [];
  let code: FencedCode | null = null;
  for (const { 0: line, 1: marks = '', 2: info = '', index } of text.matchAll(FENCE)) {
    const start = text.lastIndexOf('\n', index) + 1;
    if (!BEFORE_FENCE.test(text.slice(start, index))) continue;
    const enclosing = openFences.at(-1);
    const fence = { start, end: index + line.length, info };
    if (!code || !enclosing) {
      const isInlineCode = marks.startsWith('`') && info.includes('`');
      if (isInlineCode) continue;
      code = {
        start,
        end: text.length,
        isOpen: true,
        marks: [{ start: index, end: index + marks.length }],
        innerFence: '',
      };
      openFences.push({ ...fence, marks });
      continue;
    }
    // Fences with fewer or other marks are part of the code.
    if (!marks.startsWith(enclosing.marks)) continue;
    const canClose = info.trim() === '';
    if (opensWithin(text, enclosing, fence)) openFences.push({ ...fence, marks });
    else if (!canClose) continue;
    else openFences.pop();

    if (openFences.length > 0) {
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
/** Matches a line that introduces code: a heading, or a text such as "Install it:". */
const LEADS_TO_CODE = /(?:^|\n)[ \t>]*(?:#{1,6} [^\n]*|[^\n]*:[*_ \t]*)\n$/;
/** Matches the next lines up to a fence without a label, if they contain no empty line or other fence. */
const CODE_WITHOUT_EMPTY_LINE =
  /(?:\n(?![ \t>]*\n|(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*(?:`{3}|~{3}))[^\n]*)+\n[ \t>]*(?:`{3,}|~{3,})[ \t]*(?=\n|$)/y;

/**
 * Whether a fence opens code within the fenced text around it, instead of closing that text:
 * - With a label, such as "js", it opens code if the text around it is a document or plain text.
 * - Without a label, it only opens code in a document, between an empty line and text.
 * - After a line such as "Install it:", or if it is indented, it needs no empty line above. Instead, its code must not
 *   contain one.
 */
export function opensWithin(text: string, enclosing: FenceLine, { start, end, info }: FenceLine) {
  if (info.trim()) return !info.includes('`') && (isDocument(enclosing.info) || isPlainText(enclosing.info));
  if (!isDocument(enclosing.info)) return false;
  const before = text.slice(Math.max(0, start - 80), start);
  const isTextBelow = /^\n[ \t>]*[^\s>`~]/.test(text.slice(end, end + 80));
  if (EMPTY_LINE.test(before) && isTextBelow) return true;
  const indentOf = (line: string) => line.search(/[`~]/);
  const isIndented = indentOf(text.slice(start, end)) > indentOf(text.slice(enclosing.start, enclosing.end));
  CODE_WITHOUT_EMPTY_LINE.lastIndex = end;
  return (isIndented || LEADS_TO_CODE.test(before)) && CODE_WITHOUT_EMPTY_LINE.test(text);
}

/** Applies `change` to the text outside of fenced code. */
export const changeProse = (text: string, change: (prose: string) => string) =>
  changeOutside(findFencedCode(text), text, change);

export function changeOutside(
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
