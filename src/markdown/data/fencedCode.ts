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

type Fence = { marks: string; isDocument: boolean };

const FENCE = /(`{3,}|~{3,})([^\n]*)/g;

/** In a list or a quote a fence stands behind their marks. */
const BEFORE_FENCE = /^(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*$/;

/** Where fenced code stands, fences included. */
export function findFencedCode(text: string): FencedCode[] {
  const found: FencedCode[] = [];
  const open: Fence[] = [];
  let code: FencedCode | null = null;
  for (const { 0: line, 1: marks = '', 2: info = '', index } of text.matchAll(FENCE)) {
    const start = text.lastIndexOf('\n', index) + 1;
    if (!BEFORE_FENCE.test(text.slice(start, index))) continue;
    const around = open.at(-1);
    const end = index + line.length;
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
      open.push({ marks, isDocument: isDocument(info) });
      continue;
    }
    if (!marks.startsWith(around.marks)) continue;
    const isOpening = around.isDocument && opensWithin(text, { start, end, info });
    if (isOpening) open.push({ marks, isDocument: isDocument(info) });
    else if (info.trim()) continue;
    else open.pop();

    if (open.length > 0) {
      if (marks.length > code.innerFence.length) code.innerFence = marks;
    } else {
      code.marks.push({ start: index, end: index + marks.length });
      found.push({ ...code, end, isOpen: false });
      code = null;
    }
  }
  if (code) found.push(code);
  return found;
}

export const isDocument = (info: string) => /^\s*(?:markdown|md|mdx)\b/i.test(info);

/**
 * Models put a whole document into a fence, and the code in it into fences that are no shorter. One with a label
 * opens such code, and so does one that has an empty line before it, and none behind.
 */
export function opensWithin(
  text: string,
  { start, end, info }: { start: number; end: number; info: string },
) {
  if (info.trim()) return !info.includes('`');
  return (
    /(?:^|\n)[ \t>]*\n$/.test(text.slice(Math.max(0, start - 80), start)) &&
    /^\n[ \t>]*[^\s>]/.test(text.slice(end, end + 80))
  );
}

/** The text with its prose changed; fenced code stays as it was written. */
export function changeProse(text: string, change: (prose: string) => string): string {
  let changed = '';
  let position = 0;
  for (const { start, end } of findFencedCode(text)) {
    changed += change(text.slice(position, start)) + text.slice(start, end);
    position = end;
  }
  return changed + change(text.slice(position));
}
