import { findFencedCode } from './fencedCode';

/**
 * A document or a prompt in a fence ends, for markdown, with the first code in it: here it becomes one block. Its own
 * fences get longer than those within.
 */
export function mergeMarkdownFences(text: string): string {
  if (!/```|~~~/.test(text)) return text;
  let merged = '';
  let position = 0;
  for (const { marks, innerFence } of findFencedCode(text)) {
    if (!innerFence) continue;
    for (const { start, end } of marks) {
      merged += `${text.slice(position, start)}${innerFence}${innerFence[0]}`;
      position = end;
    }
  }
  return merged + text.slice(position);
}
