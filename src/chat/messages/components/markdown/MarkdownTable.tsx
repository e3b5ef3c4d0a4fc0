/*
 * Turns the parsed node of a Markdown table into chat table components. The node is used twice:
 * `parseTableNode` gets the headers and rows that `ChatTable` takes as a whole, while the walk
 * through sections, rows and cells draws the content.
 */
import type { MarkdownNode } from '../../data/markdown/markdownNodes';
import { parseTableNode } from '../../data/markdown/tableTexts';
import { ChatTable, ChatTableCell, ChatTableRow } from './ChatTable';
import { InlineNodes } from './InlineNodes';

export function MarkdownTable({ node }: { node: MarkdownNode }) {
  const { headers, rows } = parseTableNode(node);
  return (
    <ChatTable headers={headers} rows={rows}>
      {node.children.map((part) =>
        part.children.map((row, index) => {
          const header = part.type === 'thead';
          // `index` starts again in each section, so the header is ruled out here. With one header
          // row and three body rows, only the body row with index 2 is the last.
          const last = !header && index === part.children.length - 1;
          return (
            <ChatTableRow key={part.key + row.key} header={header} last={last}>
              {row.children.map((cell, column) => tableCell(cell, column, row.children.length))}
            </ChatTableRow>
          );
        }),
      )}
    </ChatTable>
  );
}

type Align = 'left' | 'center' | 'right';
const isAlign = (value: string | undefined): value is Align => /^(?:left|center|right)$/.test(value ?? '');

function tableCell({ key, type, attributes, children }: MarkdownNode, column: number, columns: number) {
  // The alignment is read from the cell's inline style: `text-align: right` gives `right`. Without
  // a style there is no match, and a word such as `justify` is turned down by `isAlign`, so both
  // leave `align` undefined.
  const align = /text-align:\s*(\w+)/.exec(attributes.style ?? '')?.[1];
  return (
    <ChatTableCell
      key={key}
      index={column}
      header={type === 'th'}
      last={column === columns - 1}
      align={isAlign(align) ? align : undefined}
    >
      {children.map((text) => (
        <InlineNodes key={text.key} nodes={text.type === 'math' ? [text] : text.children} place="cell" />
      ))}
    </ChatTableCell>
  );
}
