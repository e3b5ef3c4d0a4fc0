import type { Mark, Node } from '@tiptap/pm/model';
import { VERBATIM } from './extensions';
import { readBlocks } from './readMarkdown';

type Escape = (text: string) => string;

const escapeSyntax: Escape = (text) =>
  text
    .replace(/[\\`*_[\]<~$]|&(?=#?\w+;)/g, '\\$&')
    .replace(/^(\s*)([#>+=|-])/, '$1\\$2')
    .replace(/^(\s*\d+)([.)])/, '$1\\$2');

/** One block as markdown. Its text is escaped only if it would else be read as something other than itself. */
export function writeBlock(block: Node): string {
  const plain = write(block, (text) => text);
  const reread = readBlocks(plain, block.type.schema).map(({ node }) => textOf(node));
  return reread.join('') === textOf(block) ? plain : write(block, escapeSyntax);
}

/** The characters that a reader sees. A tag of HTML isn't among them, while a formula that was typed is the same. */
function textOf(block: Node) {
  let text = '';
  block.descendants((node, _, parent) => {
    const isVerbatim =
      parent?.attrs.language === VERBATIM || node.marks.some(({ type }) => type.name === 'verbatim');
    if (!(isVerbatim && node.text?.startsWith('<'))) text += node.text ?? '';
  });
  return text.replace(/\s+/g, '');
}

const longestRun = (text: string) => Math.max(0, ...Array.from(text.matchAll(/`+/g), ([run]) => run.length));

const isList = (node: Node) => node.type.name.endsWith('List');

const MARKERS = { bullet: ['-', '*', '+'], ordered: ['.', ')'] };

const markersFor = (list?: Node) =>
  list && isList(list) ? MARKERS[list.type.name === 'orderedList' ? 'ordered' : 'bullet'] : [];
const markerOf = (list?: Node): string => list?.attrs.marker ?? markersFor(list)[0];

/** An empty line of the editor's, of which markdown knows nothing. */
const isBlank = ({ type, children }: Node) =>
  type.name === 'paragraph' &&
  children.every((child) => child.type.name === 'hardBreak' || /^[ \t\n]+$/.test(child.text ?? '-'));

/** The same blocks, with other markers where markdown would make one list of two. */
export function keepListsApart(blocks: readonly Node[]): Node[] {
  let before: Node | undefined;
  return blocks.map((block, index) => {
    if (isBlank(block)) return block;
    const markers = markersFor(block);
    const taken = markers === markersFor(before) ? markerOf(before) : undefined;
    before = block;
    if (!taken || markerOf(block) !== taken) return block;
    const next = blocks.slice(index + 1).find((other) => !isBlank(other));
    const free = markers.filter((marker) => marker !== taken);
    const marker = free.find((one) => one !== next?.attrs.marker) ?? free[0];
    before = block.type.create({ ...block.attrs, marker }, block.content);
    return before;
  });
}

function write(node: Node, escapeText: Escape): string {
  // A list within an item follows on the next line; one that doesn't begin with 1 would there be read as text.
  const gapBefore = (child: Node) =>
    node.type.name.endsWith('Item') && isList(child) && (child.attrs.start ?? 1) === 1 ? '\n' : '\n\n';
  const inner = () =>
    keepListsApart(node.children).reduce((text, child) => {
      const written = write(child, escapeText);
      return text && written ? text + gapBefore(child) + written : text + written;
    }, '');

  switch (node.type.name) {
    case 'paragraph':
      return writeInline(node.children, escapeText).trim();
    case 'heading':
      return `${'#'.repeat(node.attrs.level)} ${writeInline(node.children, escapeText).replace(/\s*\n/g, ' ').trim()}`;
    case 'horizontalRule':
      return '---';
    case 'codeBlock': {
      if (node.attrs.language === VERBATIM) return node.textContent;
      const fence = '`'.repeat(Math.max(3, longestRun(node.textContent) + 1));
      return `${fence}${node.attrs.language ?? ''}\n${node.textContent}\n${fence}`;
    }
    case 'blockquote':
      return inner().replace(/^(.?)/gm, (first) => (first ? `> ${first}` : '>'));
    case 'bulletList':
    case 'orderedList':
    case 'taskList':
      return node.children.map((item, index) => writeItem(node, item, index, escapeText)).join('\n');
    case 'table':
      return writeTable(node, escapeText);
    default:
      return inner();
  }
}

function writeItem(list: Node, item: Node, index: number, escapeText: Escape) {
  const number = list.type.name === 'orderedList' ? list.attrs.start + index : '';
  const marker = `${number}${markerOf(list)} `;
  const box = list.type.name === 'taskList' ? `[${item.attrs.checked ? 'x' : ' '}] ` : '';
  return (
    marker +
    box +
    write(item, escapeText).replace(/\n(?=.)/g, `\n${' '.repeat(marker.length)}`)
  ).trimEnd();
}

const RULES: Record<string, string | undefined> = { left: ':---', center: ':---:', right: '---:' };

function writeTable(table: Node, escapeText: Escape) {
  const line = (cells: string[]) => `| ${cells.join(' | ')} |`;
  const writeCell = (cell: Node) =>
    write(cell, escapeText).replace(/\\?\|/g, '\\|').replace(/ *\n+/g, '<br>');
  const [head = '', ...body] = table.children.map((row) => line(row.children.map(writeCell)));
  const rule = line(table.firstChild?.children.map((cell) => RULES[cell.attrs.align] ?? '---') ?? []);
  return [head, rule, ...body].join('\n');
}

const DELIMITERS: Record<string, string | undefined> = { bold: '**', italic: '*', strike: '~~' };

/** Of the marks that begin together the one that lasts longest goes outside. */
function writeInline(nodes: readonly Node[], escapeText: Escape, open: readonly Mark[] = []): string {
  let text = '';
  for (let index = 0; index < nodes.length; ) {
    const node = nodes[index] as Node;
    const endOf = (mark: Mark) => {
      const end = nodes.findIndex((other, at) => at > index && !mark.isInSet(other.marks));
      return end < 0 ? nodes.length : end;
    };
    const [mark] = node.marks
      .filter((one) => !one.type.spec.code && !one.isInSet(open))
      .sort((a, b) => endOf(b) - endOf(a));
    const end = mark ? endOf(mark) : index + 1;
    text += mark
      ? wrap(mark, writeInline(nodes.slice(index, end), escapeText, [...open, mark]))
      : writeLeaf(node, escapeText);
    index = end;
  }
  return text;
}

function wrap(mark: Mark, text: string) {
  const delimiter = DELIMITERS[mark.type.name];
  const { href, title } = mark.attrs;
  if (!delimiter)
    return text === href && !title && /^\w+:\S+$/.test(href)
      ? `<${href}>`
      : `[${text}]${target(href, title)}`;
  // "** bold**" isn't bold: spaces at its ends go outside.
  return text.replace(/\S(?:[\s\S]*\S)?/, (words) => delimiter + words + delimiter);
}

const target = (url: string, title?: string | null) =>
  `(${/[\s()]/.test(url) ? `<${url}>` : url}${title ? ` "${title.replaceAll('"', '\\"')}"` : ''})`;

function writeLeaf({ type, attrs, marks, text = '' }: Node, escapeText: Escape) {
  const has = (name: string) => marks.some((mark) => mark.type.name === name);
  if (type.name === 'hardBreak') return attrs.isSoft ? '\n' : '  \n';
  if (type.name === 'image') return `![${attrs.alt ?? ''}]${target(attrs.src, attrs.title)}`;
  if (!has('code')) return has('verbatim') ? text : escapeText(text);
  const ticks = '`'.repeat(longestRun(text) + 1);
  return ticks + (/^`|`$/.test(text) ? ` ${text} ` : text) + ticks;
}
