import type { Node } from '@tiptap/pm/model';

/** Finds the cursor's new position after the document has changed: next to the same text, if that is still there. */
export function mapPosition(after: Node, before: Node, position: number): number {
  const index = before.resolve(position).index(0);
  const grown = after.childCount - before.childCount;
  const distance = (other: number) => Math.min(Math.abs(other - index), Math.abs(other - index - grown));
  const [twin] = after.children
    .flatMap((block, other) => (before.maybeChild(index)?.eq(block) ? other : []))
    .sort((a, b) => distance(a) - distance(b));
  if (twin !== undefined) return position + startOf(after, twin) - startOf(before, index);

  // The block itself has changed.
  const start = before.content.findDiffStart(after.content) ?? position;
  const end = before.content.findDiffEnd(after.content);
  if (position <= start || !end) return Math.min(position, after.content.size);
  return position >= end.a ? position + end.b - end.a : Math.min(position, Math.max(start, end.b));
}

const startOf = (doc: Node, index: number) =>
  doc.children.slice(0, index).reduce((size, { nodeSize }) => size + nodeSize, 0);
