import type { CardClass, CardElement, CardNode, CardTag } from './parseNativeCard';

const FLOWING_TAGS: CardTag[] = ['span', 'b', 'strong', 'i', 'em', 'small', 'code', 'a', 'br'];
const STANDING_ALONE: CardClass[] = ['mt-icon', 'mt-bar', 'mt-chip'];

export const hasClass = (node: CardNode | undefined, ...names: CardClass[]) =>
  node !== undefined && 'tag' in node && names.some((name) => node.classes.includes(name));

export const isFlowing = ({ tag }: CardElement) => FLOWING_TAGS.includes(tag);

export const isBlank = (node: CardNode) => 'text' in node && !node.text.trim();

/** The content of a block: what flows like words in lists of its own, and between them what stands alone. */
export function splitIntoRuns(nodes: CardNode[]): (CardNode[] | CardElement)[] {
  const parts: (CardNode[] | CardElement)[] = [];
  for (const node of nodes) {
    const last = parts.at(-1);
    if ('tag' in node && (!isFlowing(node) || hasClass(node, ...STANDING_ALONE))) parts.push(node);
    else if (Array.isArray(last)) last.push(node);
    else parts.push([node]);
  }
  return parts.filter((part) => !Array.isArray(part) || !part.every(isBlank));
}

const LINE_BREAKS = /(?<!\s)\s*\n\s*/g;

/**
 * Markup is written with line breaks and indentation. They stand for one blank, and for nothing where a line
 * begins or ends anyway.
 */
export function withoutIndentation(nodes: CardNode[], isWholeText = true): CardNode[] {
  const isLineEnd = (at: number) => {
    const node = nodes[at];
    return node ? 'tag' in node && node.tag === 'br' : isWholeText;
  };
  return nodes.map((node, at) => {
    if ('tag' in node) return { ...node, children: withoutIndentation(node.children, false) };
    let text = node.text.replace(LINE_BREAKS, ' ');
    if (isLineEnd(at - 1)) text = text.trimStart();
    if (isLineEnd(at + 1)) text = text.trimEnd();
    return { text };
  });
}
