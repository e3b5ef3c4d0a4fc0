import { Fragment, type Node, type Schema, Slice } from '@tiptap/pm/model';
import type { Selection } from '@tiptap/pm/state';
import { readBlocks } from './readMarkdown';

/** Reads copied markdown. Returns null for a single line without formatting. */
export function readMarkup(text: string, schema: Schema, { $from, $to }: Selection): Slice | null {
  const nodes = readBlocks(text, schema).map(({ node }) => node);
  const [first] = nodes;
  if (!first) return null;
  const isLine = nodes.length === 1 && !text.trim().includes('\n');
  // Within a sentence, "24. December" is a date and not a list.
  const [hasTextBefore, hasTextAfter] = [$from.parentOffset > 0, $to.parentOffset < $to.parent.content.size];
  if (isLine && first.type.name !== 'paragraph' && (hasTextBefore || hasTextAfter)) return null;
  if (!isLine || first.type.name !== 'paragraph') {
    // The text around the cursor joins this empty paragraph, and not an item of the list.
    const apartFrom = (block?: Node) => (block?.type.name.endsWith('List') ? schema.node('paragraph') : []);
    const before = hasTextBefore ? apartFrom(first) : [];
    const after = hasTextAfter ? apartFrom(nodes.at(-1)) : [];
    return new Slice(Fragment.from([before, nodes, after].flat()), 0, 0);
  }

  if (first.children.every(({ isText, marks }) => isText && marks.length === 0)) return null;
  // A single line is pasted into another, so the spaces around it matter.
  const [before = '', after = ''] = [/^\s+/, /\s+$/].map((space) => space.exec(text)?.[0] ?? '');
  const space = (around: string) => (around ? schema.text(around) : []);
  return new Slice(Fragment.from([space(before), first.children, space(after)].flat()), 0, 0);
}
