import type { Attrs, Mark, Node, Schema } from '@tiptap/pm/model';
import MarkdownIt, { type StateBlock, type StateInline, type Token } from 'markdown-it';
import cjkFriendly from 'markdown-it-cjk-friendly';
import {
  endItem,
  endTable,
  endTextAtBullet,
  fixLineStarts,
  readLiteralCharacters,
  separateRules,
} from '@/markdown/data/fixMistakes';
import { areConsecutive, itemNumbers } from '@/markdown/data/itemNumbers';
import { mathAt } from '@/markdown/data/math/math';
import { VERBATIM } from './extensions';

// Reads markdown into the blocks of the document editor. `toTree` nests the parser's flat list of tokens, and `toNode`
// makes the editor's nodes of them. What the editor can't show stays markdown, in a "verbatim" block or mark.

const parser = new MarkdownIt({ html: true }).use(cjkFriendly);
// Keeps URLs as they are written. The editor doesn't open them.
parser.normalizeLink = (url) => url;
parser.normalizeLinkText = (text) => text;
parser.validateLink = () => true;
parser.core.ruler.after('normalize', 'line_starts', (state) => {
  state.src = fixLineStarts(state.src);
});
parser.block.ruler.before('fence', 'verbatim', readVerbatimBlock, {
  alt: ['paragraph', 'blockquote', 'list'],
});
parser.inline.ruler.at('text', readPlainText);
parser.inline.ruler.before('escape', 'verbatim', readInlineMath);
// Corrections of `markdownParser`. Without them, an edit would change what it shows.
parser.block.ruler.before('table', 'end_table', endTable, { alt: ['blockquote'] });
parser.block.ruler.before('table', 'end_item', endItem, { alt: ['paragraph'] });
parser.block.ruler.before('lheading', 'end_text', endTextAtBullet);
parser.core.ruler.after('block', 'separate_rules', separateRules);
// Other asterisks than those in "12*800" and "x**2" need no correction, as they are written back in their place.
parser.inline.ruler.before(
  'escape',
  'literal_characters',
  (state, silent) =>
    (state.src[state.pos] !== '*' ||
      /^(?:\d\*|\w\*\*)\d/.test(state.src.slice(state.pos - 1, state.pos + 3))) &&
    readLiteralCharacters(state, silent),
);

parser.inline.ruler.before('link', 'footnote_mark', readFootnoteMark);

/** Formulas, and the front matter at the top of a document, stay as they are. */
function readVerbatimBlock(state: StateBlock, start: number, end: number, silent: boolean) {
  // With `silent`, the parser only asks whether such a block begins here.
  const last = findFrontMatter(state, start, end) ?? findMathBlock(state, start, end);
  if (last === null) return false;
  if (silent) return true;

  // `toNode` turns HTML into a "verbatim" block.
  const token = state.push('html_block', '', 0);
  token.content = state.getLines(start, last + 1, state.blkIndent, false);
  token.map = [start, last + 1];
  state.line = last + 1;
  return true;
}

function findFrontMatter(state: StateBlock, start: number, end: number) {
  const lineAt = (line: number) => state.getLines(line, line + 1, 0, false).trim();
  if (start > 0 || lineAt(0) !== '---' || !/^[\w-]+:/.test(lineAt(1))) return null;
  for (let line = 2; line < end && !state.isEmpty(line); line++) if (lineAt(line) === '---') return line;
  return null;
}

const MAX_FORMULA_LINES = 200;

/**
 * Returns the last line of a formula that begins here. If text follows on that line, the formula is part of a
 * paragraph.
 */
function findMathBlock(state: StateBlock, start: number, end: number) {
  const first = (state.bMarks[start] ?? 0) + (state.tShift[start] ?? 0);
  const line = state.src.slice(first, state.eMarks[start]);
  if (!/^(?:\$\$|\\\[|\\begin\{|\[[ \t]*$)/.test(line)) return null;
  const text = state
    .getLines(start, Math.min(end, start + MAX_FORMULA_LINES), state.blkIndent, false)
    .trimStart();
  const source = mathAt(text, 0);
  if (!source || !/^[ \t]*(?:\n|$)/.test(text.slice(source.length))) return null;
  return start + source.split('\n').length - 1;
}

const PLAIN_TEXT = /[^\n!#$%&*+\-:<=>@[\\\]^_`{}~(]+/y;

/** Unlike the parser's own rule, this stops at "(", which may begin a formula. */
function readPlainText(state: StateInline, silent: boolean) {
  PLAIN_TEXT.lastIndex = state.pos;
  const text = PLAIN_TEXT.exec(state.src)?.[0].slice(0, state.posMax - state.pos);
  if (!text) return false;
  if (!silent) state.pending += text;
  state.pos += text.length;
  return true;
}

function readInlineMath(state: StateInline, silent: boolean) {
  const source = mathAt(state.src, state.pos);
  if (!source || state.pos + source.length > state.posMax) return false;
  if (!silent) state.push('html_inline', '', 0).content = source;
  state.pos += source.length;
  return true;
}

const FOOTNOTE_MARK = /\[\^[^\s\]]+\](?!\()/y;

/** Keeps "[^1]" as text. If its note is just a URL, the parser would turn it into a link. */
function readFootnoteMark(state: StateInline, silent: boolean) {
  FOOTNOTE_MARK.lastIndex = state.pos;
  const [mark] = FOOTNOTE_MARK.exec(state.src) ?? [];
  if (!mark) return false;
  if (!silent) state.pending += mark;
  state.pos += mark.length;
  return true;
}

export type SourceBlock = { node: Node; start: number; end: number };

/** Every line that isn't blank belongs to one of the blocks. */
export function readBlocks(markdown: string, schema: Schema): SourceBlock[] {
  const lineStarts = [0, ...Array.from(markdown.matchAll(/\r\n?|\n/g), (end) => end.index + end[0].length)];
  const offsetOf = (line = 0) => lineStarts[line] ?? markdown.length;
  const blocks: SourceBlock[] = [];

  // Without a `node`, the text becomes a "verbatim" block.
  function addBlock(from: number, to: number, node?: Node | null) {
    const text = markdown.slice(from, to).trimEnd();
    const blankLines = /^\s*\n/.exec(text)?.[0].length ?? 0;
    if (!text) return;
    const blockNode = node ?? codeBlock(schema, VERBATIM, text.slice(blankLines));
    blocks.push({ node: blockNode, start: from + blankLines, end: from + text.length });
  }

  // Lines for which the parser returns no block become a "verbatim" block.
  for (const branch of toTree(parser.parse(markdown, {}))) {
    const [first, next] = branch.token.map ?? [];
    addBlock(blocks.at(-1)?.end ?? 0, offsetOf(first));
    const source = markdown.slice(offsetOf(first), offsetOf(next));
    addBlock(offsetOf(first), offsetOf(next), hasStrayCells(branch, source) ? null : toNode(branch, schema));
  }
  addBlock(blocks.at(-1)?.end ?? 0, markdown.length);
  return blocks;
}

/** The parser drops cells beyond those of a table's header, so an edit would delete them. */
function hasStrayCells(block: Branch, source: string): boolean {
  const start = block.token.map?.[0] ?? 0;
  const cellsIn = (line: string) => line.replace(/^[\s>]*\|?|(?<!\\)\|?\s*$/g, '').split(/(?<!\\)\|/).length;
  const check = ({ token, children }: Branch): boolean => {
    if (token.type !== 'table_open') return children.some(check);
    const [from = 0, to = 0] = token.map ?? [];
    const [head = 0, ...rows] = source
      .split(/\r\n?|\n/)
      .slice(from - start, to - start)
      .map(cellsIn);
    return rows.some((count) => count > head);
  };
  return check(block);
}

type Branch = { token: Token; children: Branch[] };

function toTree(tokens: Token[]): Branch[] {
  const levels: Branch[][] = [[]];
  for (const token of tokens) {
    const branch: Branch = { token, children: [] };
    if (token.nesting < 0) levels.pop();
    // The editor has no nodes for a table's head and body, so the table gets their rows.
    else if (/^t(?:head|body)_open$/.test(token.type)) levels.push(levels.at(-1) ?? []);
    else {
      levels.at(-1)?.push(branch);
      if (token.nesting > 0) levels.push(branch.children);
    }
  }
  return levels[0] ?? [];
}

const codeBlock = (schema: Schema, language: string | null, text: string) =>
  schema.node('codeBlock', { language }, text ? schema.text(text) : []);

// The box in "- [x] Call Ann".
const TASK = /^\[([ xX])\](?: |$)/;
// The parser puts an item's text into a paragraph and an "inline" token.
const firstText = (item: Branch) => item.children[0]?.children[0]?.token.children?.[0];

const PLAIN_NODES: Record<string, string | undefined> = {
  blockquote_open: 'blockquote',
  list_item_open: 'listItem',
  table_open: 'table',
  tr_open: 'tableRow',
  hr: 'horizontalRule',
};

function toNode({ token, children }: Branch, schema: Schema): Node | null {
  const make = (name: string, attributes: Attrs | null, content: Node[]) =>
    schema.nodes[name]?.createAndFill(attributes, content) ?? null;
  const nodesOf = (branches: Branch[]) => branches.flatMap((branch) => toNode(branch, schema) ?? []);
  const inline = () => toInlineNodes(children[0]?.token.children ?? [], schema);

  switch (token.type) {
    case 'paragraph_open':
      return make('paragraph', null, inline());
    case 'heading_open':
      return make('heading', { level: Number(token.tag.slice(1)) }, inline());
    case 'fence':
    case 'code_block':
      return codeBlock(schema, token.info.trim() || null, token.content.replace(/\n$/, ''));
    case 'html_block':
      return codeBlock(schema, VERBATIM, token.content.trimEnd());
    case 'th_open':
    case 'td_open': {
      // The parser returns the alignment as a style: "text-align:center".
      const align = String(token.attrGet('style') ?? '').split(':')[1] ?? null;
      // A table cell can only break a line with "<br>".
      for (const part of children[0]?.token.children ?? [])
        if (part.type === 'html_inline' && /^<br *\/?>$/i.test(part.content)) part.type = 'hardbreak';
      return make(token.tag === 'th' ? 'tableHeader' : 'tableCell', { align }, [
        schema.node('paragraph', null, inline()),
      ]);
    }
    case 'ordered_list_open': {
      const numbers = itemNumbers(children.map((item) => Number(item.token.info)));
      // Items only keep their own numbers if these aren't consecutive, as in "1. 2. 5."
      const isConsecutive = areConsecutive(numbers);
      const items = children.flatMap(
        (item, index) =>
          make('listItem', { value: isConsecutive ? null : numbers[index] }, nodesOf(item.children)) ?? [],
      );
      return make('orderedList', { start: numbers[0], marker: token.markup }, items);
    }
    case 'bullet_list_open': {
      if (!children.every((item) => TASK.test(firstText(item)?.content ?? '')))
        return make('bulletList', { marker: token.markup }, nodesOf(children));
      const items = children.flatMap((item) => {
        const text = firstText(item);
        const checked = TASK.exec(text?.content ?? '')?.[1] !== ' ';
        if (text) text.content = text.content.replace(TASK, '');
        return make('taskItem', { checked }, nodesOf(item.children)) ?? [];
      });
      return make('taskList', { marker: token.markup }, items);
    }
    default:
      return make(PLAIN_NODES[token.type] ?? '', null, nodesOf(children));
  }
}

const MARKS: Record<string, string | undefined> = { strong: 'bold', em: 'italic', s: 'strike', a: 'link' };

function toInlineNodes(tokens: Token[], schema: Schema): Node[] {
  const nodes: Node[] = [];
  let marks: readonly Mark[] = [];
  for (const token of tokens) {
    const { type, content } = token;
    const title = token.attrGet('title');
    const mark = schema.marks[MARKS[token.tag] ?? ''];
    const addText = (name?: string) =>
      content && nodes.push(schema.text(content, name ? schema.mark(name).addToSet(marks) : marks));

    if (mark)
      marks =
        token.nesting > 0
          ? mark.create({ href: token.attrGet('href'), title }).addToSet(marks)
          : mark.removeFromSet(marks);
    else if (type === 'image')
      nodes.push(schema.node('image', { src: token.attrGet('src'), alt: content, title }, [], marks));
    else if (type === 'softbreak' || type === 'hardbreak')
      nodes.push(schema.node('hardBreak', { isSoft: type === 'softbreak' }, [], marks));
    else addText({ code_inline: 'code', html_inline: 'verbatim' }[type]);
  }
  return nodes;
}
