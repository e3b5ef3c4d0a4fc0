import type { CardClass, CardElement, CardNode, CardTag } from './parseNativeCard';

/** Prepares the texts of a card, a small summary that a reply contains as simple HTML. */

const INLINE_TAGS: CardTag[] = ['span', 'b', 'strong', 'i', 'em', 'small', 'code', 'a', 'br'];
/**
 * Elements with these classes are drawn as boxes, even if their tag is inline. `CardText` draws those within another
 * inline element.
 */
const BLOCK_CLASSES: CardClass[] = ['mt-icon', 'mt-bar', 'mt-chip'];

export const hasClass = (node: CardNode | undefined, ...names: CardClass[]) =>
  node !== undefined && 'tag' in node && names.some((name) => node.classes.includes(name));

export const isInline = ({ tag }: CardElement) => INLINE_TAGS.includes(tag);

export const isBlank = (node: CardNode) => 'text' in node && !node.text.trim();

/**
 * Splits an element's content into block elements, and runs of inline nodes that are drawn as one text: "Sea
 * <b>calm</b><p>Wind</p>" becomes [["Sea ", <b>], <p>].
 */
export function splitIntoRuns(nodes: CardNode[]): (CardNode[] | CardElement)[] {
  const parts: (CardNode[] | CardElement)[] = [];
  for (const node of nodes) {
    const last = parts.at(-1);
    if ('tag' in node && (!isInline(node) || hasClass(node, ...BLOCK_CLASSES))) parts.push(node);
    else if (Array.isArray(last)) last.push(node);
    else parts.push([node]);
  }
  return parts.filter((part) => !Array.isArray(part) || !part.every(isBlank));
}

const LINE_BREAKS = /(?<!\s)\s*\n\s*/g;

/**
 * Replaces line breaks and indentation by one space, or by nothing at the edges of a line. `isWholeText` is false for
 * the content of an inline element, which may begin and end within a line.
 */
export function withoutIndentation(nodes: CardNode[], isWholeText = true): CardNode[] {
  const isLineEdge = (at: number) => {
    const node = nodes[at];
    return node ? 'tag' in node && node.tag === 'br' : isWholeText;
  };
  return nodes.map((node, at) => {
    if ('tag' in node) return { ...node, children: withoutIndentation(node.children, false) };
    let text = node.text.replace(LINE_BREAKS, ' ');
    if (isLineEdge(at - 1)) text = text.trimStart();
    if (isLineEdge(at + 1)) text = text.trimEnd();
    return { text };
  });
}
