import { isBreak, type MarkdownNode } from './markdownNodes';

export type TextDirection = 'ltr' | 'rtl';

/** The letters of Arabic, Urdu, Persian, Hebrew and others. */
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
export const isRightToLeft = (text: string) => RIGHT_TO_LEFT.test(text);
const LETTER = /\p{L}/gu;

/** Leaves out formulas and code. */
export const textOf = ({ content, type, children }: MarkdownNode): string =>
  type === 'math' || type === 'code_inline' || type === 'fence'
    ? ''
    : content + children.map(textOf).join(' ');

const shareOfLeftToRight = (letters: string[]) =>
  letters.filter((letter) => !RIGHT_TO_LEFT.test(letter)).length / letters.length;

/**
 * Returns "rtl" if the first letter or most letters are right-to-left: an Arabic sentence may begin with "HTML". In a
 * list, the first item decides.
 */
function directionOf(node: MarkdownNode): TextDirection | undefined {
  if (!RIGHT_TO_LEFT.test(textOf(node))) return undefined;
  const letters = textOf(node.type.endsWith('_list') ? (node.children[0] ?? node) : node).match(LETTER) ?? [];
  return RIGHT_TO_LEFT.test(letters[0] ?? '') || shareOfLeftToRight(letters) < 1 / 2 ? 'rtl' : 'ltr';
}

/** These blocks have parts that are aligned with each other, so all need the same direction. */
const HAS_PARTS = /^(?:bullet_list|ordered_list|blockquote|table)$/;
const IS_TEXT = /^(?:paragraph|heading\d)$/;

/** Returns undefined if platforms find the direction themselves, by the first letter. */
export function neededDirection(node: MarkdownNode): TextDirection | undefined {
  if (HAS_PARTS.test(node.type)) return directionOf(node);
  return IS_TEXT.test(node.type) && beginsWithLeftToRightWord(node) ? 'rtl' : undefined;
}

/**
 * Whether a mostly right-to-left text begins with a left-to-right word, such as "Python", but not with a label such as
 * "Arabic: …". Texts of several lines don't count: each line gets its own direction.
 */
function beginsWithLeftToRightWord(node: MarkdownNode) {
  const text = textOf(node);
  const before = text.slice(0, Math.max(0, text.search(RIGHT_TO_LEFT)));
  if (before.search(LETTER) < 0 || before.includes(':')) return false;
  return (
    shareOfLeftToRight(text.match(LETTER) ?? []) < 1 / 3 &&
    !node.children.some(({ children }) => children.some(isBreak))
  );
}
