import { readMarkdown } from './markdownDocument';
import { isList, type MarkdownNode, type MarkdownNodeType } from './markdownNodes';
import { selectsAnyText } from './selectsAnyText';

export type SelectableSpan = { text: string; code?: boolean; bold?: boolean; italic?: boolean };

/** A block in the selectable view, which shows a reply as a single text, so that any part can be selected. */
export type SelectableBlock =
  | { kind: 'heading'; level: number; spans: SelectableSpan[] }
  /** `depth` is 0 for an outermost list. */
  | { kind: 'bullet'; depth: number; spans: SelectableSpan[] }
  | { kind: 'ordered'; depth: number; marker: string; spans: SelectableSpan[] }
  | { kind: 'quote' | 'paragraph'; spans: SelectableSpan[] }
  | { kind: 'code'; text: string };

const blocksOf = (markdown: string) => readMarkdown(markdown).sections.flat();

export const parseSelectableMarkdown = (markdown: string) =>
  blocksOf(markdown).flatMap((node) => readBlock(node, 'paragraph', 0));

function readBlock(node: MarkdownNode, kind: 'paragraph' | 'quote', depth: number): SelectableBlock[] {
  const { type, content, children } = node;
  switch (type) {
    case 'heading1':
    case 'heading2':
    case 'heading3':
    case 'heading4':
      return [{ kind: 'heading', level: Number(type.at(-1)), spans: readSpans(children) }];
    case 'bullet_list':
    case 'ordered_list':
      return children.flatMap(({ children: [text, ...others], attributes: { marker = '1' } }) => {
        const spans = text ? readSpans([text]) : [];
        const item: SelectableBlock =
          type === 'ordered_list'
            ? { kind: 'ordered', depth, marker, spans }
            : { kind: 'bullet', depth, spans };
        return [item, ...others.flatMap((other) => readBlock(other, kind, depth + 1))];
      });
    case 'blockquote':
      return children.flatMap((child) => readBlock(child, 'quote', depth));
    case 'fence':
    case 'code_block':
      return [{ kind: 'code', text: content.trimEnd() }];
    default:
      return [{ kind, spans: readSpans(children) }];
  }
}

function readSpans(nodes: MarkdownNode[], marks: Omit<SelectableSpan, 'text'> = {}): SelectableSpan[] {
  return nodes.flatMap(({ type, content, children }) => {
    if (type === 'strong') return readSpans(children, { ...marks, bold: true });
    if (type === 'em') return readSpans(children, { ...marks, italic: true });
    if (children.length) return readSpans(children, marks);
    const text = type === 'softbreak' || type === 'hardbreak' ? '\n' : content;
    return [type === 'code_inline' ? { ...marks, text, code: true } : { ...marks, text }];
  });
}

const plainTypes: MarkdownNodeType[] = [
  'paragraph',
  'heading1',
  'heading2',
  'heading3',
  'heading4',
  'bullet_list',
  'ordered_list',
  'list_item',
  'textgroup',
  'text',
  'softbreak',
  'hardbreak',
  'strong',
  'em',
];

/** Matches the signs of code, tables, links, formulas, citations and quotations. */
const otherMarks = /[`|]|https?:|%%MATH_|\[\d|^[ \t]*>|\]\(/m;

/** About as many characters as fit on one line of a list item. A second line wouldn't be indented. */
const MAX_ITEM_LENGTH = 36;

/** Whether an item such as "- 3. Oktober" begins with another list, whose number this view would leave out. */
const beginsWithList = ({ type, children: [first] }: MarkdownNode) =>
  type === 'list_item' && first !== undefined && isList(first.type);
const isPlain = (node: MarkdownNode): boolean =>
  plainTypes.includes(node.type) &&
  !node.attributes.task &&
  !beginsWithList(node) &&
  node.children.every(isPlain);
const hasLongItem = (node: MarkdownNode) => textLength(node) > MAX_ITEM_LENGTH;
const textLength = ({ content, children }: MarkdownNode): number =>
  children.reduce((length, child) => length + textLength(child), content.length);

/**
 * Whether a complete reply opens in the selectable view, because it looks the same there. Only needed where users can't
 * select parts of ordinary text.
 */
export function canSelectInline(markdown: string) {
  if (selectsAnyText || otherMarks.test(markdown)) return false;
  return blocksOf(markdown).every(
    (block) => isPlain(block) && !(block.type.endsWith('_list') && hasLongItem(block)),
  );
}
