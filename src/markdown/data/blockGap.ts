import { isList, type MarkdownNodeType } from './markdownNodes';

const spaces: Partial<Record<MarkdownNodeType, { above: number; below: number }>> = {
  heading1: { above: 24, below: 12 },
  heading2: { above: 20, below: 10 },
  heading3: { above: 16, below: 8 },
  heading4: { above: 12, below: 6 },
  hr: { above: 20, below: 20 },
};
const ordinary = { above: 12, below: 12 };

export const LIST_ITEM_GAP = 7;

export type BlockGap = (upper: MarkdownNodeType, lower: MarkdownNodeType) => number;

/** Returns the space between two blocks of a reply: the larger one of what they need. */
export function blockGap(upper: MarkdownNodeType, lower: MarkdownNodeType) {
  if (isList(upper) && isList(lower)) return LIST_ITEM_GAP;
  return Math.max((spaces[upper] ?? ordinary).below, (spaces[lower] ?? ordinary).above);
}
