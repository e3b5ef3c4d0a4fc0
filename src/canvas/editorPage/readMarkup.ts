import { Fragment, type Schema, Slice } from '@tiptap/pm/model';
import { readBlocks } from './readMarkdown';

/** Reads copied markdown. Returns null for a single line without formatting. */
export function readMarkup(text: string, schema: Schema): Slice | null {
  const nodes = readBlocks(text, schema).map(({ node }) => node);
  const [first] = nodes;
  if (!first) return null;
  if (nodes.length > 1 || first.type.name !== 'paragraph' || text.trim().includes('\n'))
    return new Slice(Fragment.from(nodes), 0, 0);

  if (first.children.every(({ isText, marks }) => isText && marks.length === 0)) return null;
  // A single line is pasted into another, so the spaces around it matter.
  const [before = '', after = ''] = [/^\s+/, /\s+$/].map((space) => space.exec(text)?.[0] ?? '');
  const space = (around: string) => (around ? schema.text(around) : []);
  return new Slice(Fragment.from([space(before), first.children, space(after)].flat()), 0, 0);
}
