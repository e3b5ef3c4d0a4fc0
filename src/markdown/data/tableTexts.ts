/*
 * Reduces a table node to plain strings, row by row, with whitespace collapsed. The header texts
 * come from the first row of the head.
 */
import type { MarkdownNode } from './markdownNodes';

export const normalizeTableText = (text: string) => text.replace(/\s+/g, ' ').trim();

/**
 * A node's own content wins over its children. Joining with spaces separates styled parts, even
 * within a word.
 */
export const extractNodeText = (node: MarkdownNode): string =>
  node.content || node.children.map(extractNodeText).filter(Boolean).join(' ');

const textsOf = (row: MarkdownNode | undefined) =>
  (row?.children ?? [])
    .filter(({ type }) => type === 'th' || type === 'td')
    .map((cell) => normalizeTableText(extractNodeText(cell)));

const rowsOf = (part: MarkdownNode | undefined) => (part?.children ?? []).filter(({ type }) => type === 'tr');

/** Returns the plain texts of a table, from which the column widths are calculated. */
export function parseTableNode({ children }: MarkdownNode) {
  const [head] = rowsOf(children.find(({ type }) => type === 'thead'));
  const body = rowsOf(children.find(({ type }) => type === 'tbody'));
  // Rows without cells are dropped, but an empty cell stays as '', so later texts keep their
  // column.
  return { headers: textsOf(head), rows: body.map(textsOf).filter((row) => row.length > 0) };
}
