import type { Node } from '@tiptap/pm/model';

/** Finds a position again after the document has changed: beside the same text, if that is still there. */
export function placeIn(after: Node, before: Node, place: number): number {
  const index = before.resolve(place).index(0);
  const grown = after.childCount - before.childCount;
  const distance = (other: number) => Math.min(Math.abs(other - index), Math.abs(other - index - grown));
  const [twin] = after.children
    .flatMap((block, other) => (before.maybeChild(index)?.eq(block) ? other : []))
    .sort((a, b) => distance(a) - distance(b));
  if (twin !== undefined) return place + startOf(after, twin) - startOf(before, index);

  // The block itself has changed.
  const start = before.content.findDiffStart(after.content) ?? place;
  const end = before.content.findDiffEnd(after.content);
  if (place <= start || !end) return Math.min(place, after.content.size);
  return place >= end.a ? place + end.b - end.a : Math.min(place, Math.max(start, end.b));
}

const startOf = (doc: Node, index: number) =>
  doc.children.slice(0, index).reduce((size, { nodeSize }) => size + nodeSize, 0);
