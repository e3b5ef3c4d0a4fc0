import { isDocument, opensWithin } from '@/markdown/data/fencedCode';

/** One fenced block of a text. `start` and `end` reach from its opening line to the line behind it. */
export type FencedCodeBlock = { code: string; language: string; start: number; end: number };

const FENCE_LINE = /^ {0,3}(`{3,}|~{3,})([^\r\n]*)$/gm;

/** The blocks that hold something. One without its last fence reaches to the end. */
export function extractMarkdownFencedCodeBlocks(text: string): FencedCodeBlock[] {
  if (!text.includes('```') && !text.includes('~~~')) return [];
  const blocks: FencedCodeBlock[] = [];
  let opening: { start: number; codeStart: number; fence: string; language: string } | null = null;
  /** In a document, the code that it holds. */
  let inner: string | null = null;

  const close = (codeEnd: number, end: number) => {
    if (!opening) return;
    const { start, codeStart, language } = opening;
    const code = text.slice(codeStart, codeEnd).trim();
    if (code) blocks.push({ code, language, start, end });
    opening = null;
  };

  for (const { 0: line, 1: fence = '', 2: info = '', index } of text.matchAll(FENCE_LINE)) {
    const next = Math.min(index + line.length + 1, text.length);
    if (!opening)
      opening = { start: index, codeStart: next, fence, language: info.trim().split(/\s/)[0] ?? '' };
    else if (!fence.startsWith(opening.fence)) continue;
    else if (inner !== null) inner = fence.startsWith(inner) && !info.trim() ? null : inner;
    else if (
      isDocument(opening.language) &&
      opensWithin(text, { start: index, end: index + line.length, info })
    )
      inner = fence;
    else close(index, next);
  }
  close(text.length, text.length);
  return blocks;
}
