import type { MarkdownNode } from './markdownNodes';

/**
 * Returns the new node, with the previous object for each part that hasn't changed. React then needn't render it again.
 */
export function keepUnchanged(node: MarkdownNode, before: MarkdownNode | undefined): MarkdownNode {
  if (!before || before.type !== node.type) return node;
  const children = node.children.map((child, index) => keepUnchanged(child, before.children[index]));
  const isUnchanged =
    children.length === before.children.length &&
    children.every((child, index) => child === before.children[index]) &&
    detailsOf(node) === detailsOf(before);
  return isUnchanged ? before : { ...node, children };
}

const detailsOf = ({ children, line, ...details }: MarkdownNode) => JSON.stringify(details);
