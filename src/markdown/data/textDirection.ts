import type { MarkdownNode } from './markdownNodes';

export type TextDirection = 'ltr' | 'rtl';

/** Arabic, Urdu, Persian, Hebrew and others. */
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const LETTER = /\p{L}/u;

const textOf = ({ content, type, children }: MarkdownNode): string =>
  type === 'math' || type === 'code_inline' || type === 'fence'
    ? ''
    : content + children.map(textOf).join(' ');

/** That of its first letter. Undefined where no letter runs from right to left, so that there's nothing to set. */
export function directionOf(node: MarkdownNode): TextDirection | undefined {
  const text = textOf(node);
  if (!RIGHT_TO_LEFT.test(text)) return undefined;
  return RIGHT_TO_LEFT.test(LETTER.exec(text)?.[0] ?? '') ? 'rtl' : 'ltr';
}

/** Their parts stand beside each other, so they need one direction for all. */
export const needsDirection = ({ type }: MarkdownNode) =>
  type === 'bullet_list' || type === 'ordered_list' || type === 'blockquote' || type === 'table';
