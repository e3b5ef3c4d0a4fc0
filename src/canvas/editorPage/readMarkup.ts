import { Fragment, type Node, type Schema, Slice } from '@tiptap/pm/model';
import type { Selection } from '@tiptap/pm/state';
import { readBlocks } from './readMarkdown';

const hasTextBefore = ({ $from }: Selection) => $from.parentOffset > 0;
const hasTextAfter = ({ $to }: Selection) => $to.parentOffset < $to.parent.content.size;

/** Matches what would make a line a list, a quotation or a heading. */
const LINE_START = /^\s*(?:(?:[-*+>]|#+|\d+[.)])\s+)*/;

/** Reads copied markdown. Returns null for a single line without formatting. */
export function readMarkup(text: string, schema: Schema, selection: Selection): Slice | null {
  const isLine = !text.trim().includes('\n');
  const isInSentence = isLine && (hasTextBefore(selection) || hasTextAfter(selection));
  // Within a sentence, "24. December" is a date and not a list.
  const start = isInSentence ? (LINE_START.exec(text)?.[0] ?? '') : '';
  const nodes = readBlocks(text.slice(start.length), schema).map(({ node }) => node);
  const [first] = nodes;
  if (!first) return null;
  if (!isLine || first.type.name !== 'paragraph')
    return isInSentence ? null : new Slice(Fragment.from(nodes), 0, 0);

  if (first.children.every(({ isText, marks }) => isText && marks.length === 0)) return null;
  // A single line is pasted into another, so the spaces around it matter.
  const [before = '', after = ''] = [start || /^\s+/.exec(text)?.[0], /\s+$/.exec(text)?.[0]];
  const plain = (around: string) => (around ? schema.text(around) : []);
  return new Slice(Fragment.from([plain(before), first.children, plain(after)].flat()), 0, 0);
}

const isList = (block: Node | null): block is Node => block?.type.name.endsWith('List') === true;
const emptyItemFor = (list: Node) => Fragment.from(list.firstChild?.type.createAndFill());

/**
 * Adds an empty item above a pasted list, and another or a paragraph below it. The text around the cursor joins these.
 * Otherwise, "Buy:" and the first item would become "Buy:Milk".
 */
export function keepListApart(pasted: Slice, selection: Selection): Slice {
  let blocks = pasted.content;
  const { firstChild: first } = blocks;
  if (isList(first) && hasTextBefore(selection))
    blocks = blocks.replaceChild(0, first.copy(emptyItemFor(first).append(first.content)));
  const { lastChild: last } = blocks;
  if (isList(last) && hasTextAfter(selection)) {
    const isInItem = selection.$to.depth > 1 && selection.$to.node(-1).type.name.endsWith('Item');
    blocks = isInItem
      ? blocks.replaceChild(blocks.childCount - 1, last.copy(last.content.append(emptyItemFor(last))))
      : blocks.addToEnd(last.type.schema.node('paragraph'));
  }
  return blocks === pasted.content ? pasted : Slice.maxOpen(blocks);
}
