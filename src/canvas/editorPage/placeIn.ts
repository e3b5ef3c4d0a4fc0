import type { Node } from '@tiptap/pm/model';

/** Where a place of a document lies in a later one: still beside the same text, if that is there. */
export function placeIn(after: Node, before: Node, place: number): number {
  const start = before.content.findDiffStart(after.content);
  const end = before.content.findDiffEnd(after.content);
  if (start === null || !end || place <= start) return place;
  return place >= end.a ? place + end.b - end.a : Math.min(place, Math.max(start, end.b));
}
