/*
 * Draws a table node as a `ChatTable` with one `ChatTableRow` for each row node. The node's
 * children are sections whose own children are the rows, hence the two nested loops.
 * `parseTableNode` derives the headers and rows that `ChatTable` also takes as props, and the
 * cells leave their content to `InlineNodes`.
 */
import { memo } from 'react';
import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { parseTableNode } from '@/markdown/data/tableTexts';
import { InlineNodes } from '../text/InlineNodes';
import { ChatTable, ChatTableCell, ChatTableRow } from './ChatTable';

export function MarkdownTable({ node }: { node: MarkdownNode }) {
  const { headers, rows } = parseTableNode(node);
  return (
    <ChatTable headers={headers} rows={rows}>
      {node.children.map(({ key, type, children }) =>
        children.map((row, index) => {
          const isHeader = type === 'thead';
          // `index` counts within its section. With a header and three body rows, the body row at
          // index 2 is the last; a header row never is.
          const isLast = !isHeader && index === children.length - 1;
          return <Row key={key + row.key} node={row} isHeader={isHeader} isLast={isLast} />;
        }),
      )}
    </ChatTable>
  );
}

/**
 * `memo` compares these one by one. When a row is added to the body, the former last row is drawn
 * again, because its `isLast` changes.
 */
type RowProps = { node: MarkdownNode; isHeader: boolean; isLast: boolean };

/** While a table is being written, the nodes of its finished rows stay the same. */
const Row = memo(function Row({ node, isHeader, isLast }: RowProps) {
  return (
    <ChatTableRow header={isHeader} last={isLast}>
      {node.children.map((cell, column) => tableCell(cell, column, node.children.length))}
    </ChatTableRow>
  );
});

type Align = 'left' | 'center' | 'right';
const isAlign = (value: string | undefined): value is Align => /^(?:left|center|right)$/.test(value ?? '');

function tableCell({ key, type, attributes, children }: MarkdownNode, column: number, columns: number) {
  // "text-align: right" gives "right". Without a style, or with a value such as "justify", the
  // cell gets no `align`.
  const align = /text-align:\s*(\w+)/.exec(attributes.style ?? '')?.[1];
  // A formula directly in a cell is itself the inline node, so it's wrapped in an array. Other
  // parts are groups that hold inline nodes.
  return (
    <ChatTableCell
      key={key}
      index={column}
      header={type === 'th'}
      last={column === columns - 1}
      align={isAlign(align) ? align : undefined}
    >
      {children.map((part) => (
        <InlineNodes key={part.key} nodes={part.type === 'math' ? [part] : part.children} place="cell" />
      ))}
    </ChatTableCell>
  );
}
