import { opensWithin } from '@/markdown/data/fencedCode';

/** `start` is where the opening line begins, and `end` where the line after the block begins. */
export type FencedCodeBlock = { code: string; language: string; start: number; end: number };

const FENCE_LINE = /^( {0,3})(`{3,}|~{3,})([^\r\n]*)$/gm;

/** Leaves out empty blocks. A block that is never closed extends to the end of the text. */
export function extractMarkdownFencedCodeBlocks(text: string): FencedCodeBlock[] {
  if (!text.includes('```') && !text.includes('~~~')) return [];
  const blocks: FencedCodeBlock[] = [];
  let opening: { start: number; end: number; info: string; fence: string; indent: string } | null = null;
  /** The fence of a code block within a fenced document, while it is open. */
  let innerFence: string | null = null;

  const close = (codeEnd: number, end: number) => {
    if (!opening) return;
    const { start, info, indent } = opening;
    // In a numbered step, the whole block is indented.
    const code = text
      .slice(opening.end + 1, codeEnd)
      .replace(new RegExp(`^ {0,${indent.length}}`, 'gm'), '')
      .trim();
    if (code) blocks.push({ code, language: info.trim().split(/\s/)[0] ?? '', start, end });
    opening = null;
  };

  for (const {
    0: { length },
    1: indent = '',
    2: fence = '',
    3: info = '',
    index,
  } of text.matchAll(FENCE_LINE)) {
    const line = { start: index, end: index + length, info };
    if (!opening) opening = { ...line, fence, indent };
    else if (!fence.startsWith(opening.fence)) continue;
    else if (innerFence !== null)
      innerFence = fence.startsWith(innerFence) && !info.trim() ? null : innerFence;
    // The line may open a block within the document, or close the document.
    else if (opensWithin(text, opening, line)) innerFence = fence;
    else close(index, Math.min(line.end + 1, text.length));
  }
  close(text.length, text.length);
  return blocks;
}
