export type FencedCode = {
  start: number;
  end: number;
  /** Its last fence hasn't come: everything to the end of the text is code. */
  isOpen: boolean;
};

const FENCE = /(`{3,}|~{3,})([^\n]*)/g;

/** In a list or a quote a fence stands behind their marks. */
const BEFORE_FENCE = /^(?:[ \t>]|[-*+][ \t]|\d{1,9}[.)][ \t])*$/;

/** Where fenced code stands, fences included. */
export function findFencedCode(text: string): FencedCode[] {
  const found: FencedCode[] = [];
  let opening: { start: number; fence: string } | null = null;
  for (const { 0: line, 1: fence = '', 2: info = '', index } of text.matchAll(FENCE)) {
    const start = text.lastIndexOf('\n', index) + 1;
    if (!BEFORE_FENCE.test(text.slice(start, index))) continue;
    if (!opening) {
      const isInlineCode = fence.startsWith('`') && info.includes('`');
      if (!isInlineCode) opening = { start, fence };
    } else if (fence.startsWith(opening.fence) && !info.trim()) {
      found.push({ start: opening.start, end: index + line.length, isOpen: false });
      opening = null;
    }
  }
  if (opening) found.push({ start: opening.start, end: text.length, isOpen: true });
  return found;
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
