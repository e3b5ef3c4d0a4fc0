import { findFencedCode } from './fencedCode';

/**
 * Makes the fences around a document longer if it contains fenced code itself. With fences of the same length, markdown
 * would end the document at the first code in it.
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
