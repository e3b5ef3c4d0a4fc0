import type { Env } from 'markdown-it';
import { beginsWith } from './beginsWith';
import { keepUnchanged } from './keepUnchanged';
import { isList, type MarkdownNode, type MarkdownNodeType, readNodes } from './markdownNodes';
import { EARLY_LINK, markdownParser } from './markdownParser';
import type { MathExpression } from './math/math';
import { endsInFence, withoutHalfLine } from './openEnd';
import { neededDirection, type TextDirection } from './textDirection';

/**
 * A text as its blocks, top to bottom. While it grows only its last block is read again; all others stay
 * the same objects, so that whoever draws them has nothing to do.
 */
export type MarkdownDocument = {
  text: string;
  /** More text may come. */
  isOpen: boolean;
  /** The blocks in groups, so that whoever draws them compares few. An unchanged group is the same object. */
  sections: MarkdownNode[][];
  finished: Finished;
};

const SECTION_LENGTH = 16;
/** A list is drawn, and heard, as one as far as it stands in one section. */
const LONGEST_SECTION = 200;

/** Whether a block goes on with the list of the one above it. */
const continuesList = (above: MarkdownNode | undefined, { type }: MarkdownNode) =>
  isList(type) && above?.type === type;

/** The items of each list together, every other block on its own. */
export function joinLists(blocks: MarkdownNode[]) {
  const groups: [MarkdownNode, ...MarkdownNode[]][] = [];
  for (const block of blocks) {
    const group = groups.at(-1);
    if (group && continuesList(group[0], block)) group.push(block);
    else groups.push([block]);
  }
  return groups;
}

/** The part that later text can't change, except for links whose address stands further down. */
type Finished = {
  text: string;
  blocks: Block[];
  addresses: Addresses;
  /** When the text goes on in the midst of a numbered list: the number of its next item. */
  marker?: string;
  /** When it goes on in the midst of a list: that of the list. */
  direction?: TextDirection;
};

type Block = { node: MarkdownNode; text: string };

/** By their labels, as the parser writes them. */
type Addresses = NonNullable<Env['references']>;

type Expressions = ReadonlyMap<string, MathExpression>;

/** No reply is as long: it's an accident or an attack, and drawing its marks could take minutes. */
const LONGEST_TEXT = 250_000;

/** Tables beyond so many cells show as their source. */
const MOST_CELLS = 3000;

const nothing: Finished = { text: '', blocks: [], addresses: {} };

/** `expressions` are what the placeholders in the text stand for, by their ids. */
export function readMarkdown(
  text: string,
  expressions: Expressions = new Map(),
  isOpen = false,
  previous?: MarkdownDocument,
): MarkdownDocument {
  if (text.length > LONGEST_TEXT) return asPlainText(text, isOpen);

  // As the parser counts lines.
  const lines = text.includes('\r') ? text.replace(/\r\n?/g, '\n') : text;
  const known = previous && beginsWith(lines, previous.finished.text) ? previous.finished : nothing;
  const rest = readBlocks(lines.slice(known.text.length), expressions, known, isOpen);

  const finished = isOpen ? finishBlocks(known, rest, expressions) : known;
  const open = rest.blocks.slice(finished.blocks.length - known.blocks.length);
  const earlier = isOpen ? finished.blocks : withAddresses(known, rest.addresses, expressions, false);
  const shown = previous?.sections.flat();
  const blocks = [
    ...earlier.map(({ node }) => node),
    ...open.map(({ node }, index) => keepUnchanged(node, shown?.[earlier.length + index])),
  ];
  return { text, isOpen, sections: intoSections(blocks, previous?.sections), finished };
}

function asPlainText(text: string, isOpen: boolean): MarkdownDocument {
  const node = (type: MarkdownNodeType, content: string, children: MarkdownNode[]): MarkdownNode => ({
    key: '0',
    type,
    content,
    children,
    attributes: {},
  });
  const paragraph = node('paragraph', '', [node('textgroup', '', [node('text', text, [])])]);
  return { text, isOpen, sections: [[paragraph]], finished: nothing };
}

function intoSections(blocks: MarkdownNode[], previous: MarkdownNode[][] = []) {
  const sections: MarkdownNode[][] = [];
  for (const [index, block] of blocks.entries()) {
    const section = sections.at(-1);
    const room = continuesList(blocks[index - 1], block) ? LONGEST_SECTION : SECTION_LENGTH;
    if (section && section.length < room) section.push(block);
    else sections.push([block]);
  }
  return sections.map((section, place) => {
    const before = previous[place];
    const isSame =
      before?.length === section.length && section.every((block, index) => block === before[index]);
    return isSame ? before : section;
  });
}

type Reading = ReturnType<typeof readBlocks>;

function readBlocks(
  text: string,
  expressions: Expressions,
  before: Partial<Finished>,
  isOpen = false,
  awaitsAddresses = isOpen,
) {
  const references: Addresses = Object.create(before.addresses ?? null);
  const shown = isOpen ? withoutHalfLine(text) : text;
  const tokens = markdownParser.parse(shown, {
    references,
    isOpen,
    awaitsAddresses,
    cellsLeft: MOST_CELLS,
  });
  const nodes = readNodes(tokens, expressions);
  // The half line may be the end of the last block of code, or begin the next one.
  const last = isOpen && endsInFence(text) && endsInFence(shown) ? lastLeaf(nodes) : undefined;
  if (last) last.isOpen = true;
  for (const node of nodes) {
    const direction = neededDirection(node);
    if (direction) node.attributes.direction = direction;
  }
  const [first] = nodes;
  if (first?.type === 'ordered_list' && before.marker) countOn(first, Number(before.marker));
  if (first && isList(first.type) && before.direction) first.attributes.direction = before.direction;

  const position = before.blocks?.length ?? 0;
  const parts = nodes.flatMap(itemsApart).map((node, index) => ({ ...node, key: String(position + index) }));
  const starts = lineStarts(text, parts);
  const blocks = parts.map((node, index) => ({ node, text: text.slice(starts[index], starts[index + 1]) }));
  /** Those that this text itself gives. */
  const addresses = { ...references };
  return { text, blocks, addresses };
}

function countOn({ children }: MarkdownNode, number: number) {
  const passed = number - Number(children[0]?.attributes.marker ?? number);
  for (const { attributes } of children) attributes.marker = String(Number(attributes.marker) + passed);
}

function lastLeaf(nodes: MarkdownNode[]): MarkdownNode | undefined {
  const last = nodes.at(-1);
  return last?.children.length ? lastLeaf(last.children) : last;
}

/** A list can be as long as the whole text, so each item of an outermost one is a block of its own. */
function itemsApart(node: MarkdownNode): MarkdownNode[] {
  if (!isList(node.type)) return [node];
  return node.children.map((item) => ({
    ...node,
    children: [{ ...item, key: '0' }],
    line: item.line,
    attributes: {
      marker: item.attributes.marker,
      direction: node.attributes.direction,
    },
  }));
}

function lineStarts(text: string, nodes: MarkdownNode[]) {
  let position = 0;
  let passed = 0;
  return nodes.map(({ line = 0 }) => {
    for (; passed < line; passed++) position = text.indexOf('\n', position) + 1;
    return position;
  });
}

/**
 * Where a block begins, the one before it ends for good. Only the first row of a table may still turn out
 * to be the last line of a paragraph.
 */
function finishBlocks(
  known: Finished,
  { text, blocks, addresses }: Reading,
  expressions: Expressions,
): Finished {
  const openCount = blocks.at(-1)?.node.type === 'table' ? 2 : 1;
  const done = blocks.slice(0, -openCount);
  const open = blocks.slice(done.length);
  if (!done.length) return known;

  const doneText = text.slice(0, text.length - open.reduce((length, block) => length + block.text.length, 0));
  const found = Object.keys(addresses).length ? readBlocks(doneText, expressions, known).addresses : {};
  return {
    text: known.text + doneText,
    blocks: [...withAddresses(known, found, expressions, true), ...done],
    addresses: { ...found, ...known.addresses },
    marker: open[0]?.node.attributes.marker,
    direction: open[0]?.node.attributes.direction,
  };
}

/**
 * Reads those blocks again that name one of the addresses found further down, and at the end of the text also those
 * that name one which never came.
 */
function withAddresses(
  { blocks, addresses: known }: Finished,
  found: Addresses,
  expressions: Expressions,
  isOpen: boolean,
) {
  if (isOpen && !Object.keys(found).length) return blocks;
  const addresses = { ...found, ...known };
  const { normalizeReference } = markdownParser.utils;
  return blocks.map((block) => {
    const labels = block.text.matchAll(/\[((?:\\.|[^[\]\\])+)\]/g);
    const isNamed = [...labels].some(([, label = '']) => Object.hasOwn(found, normalizeReference(label)));
    if (!isNamed && (isOpen || !EARLY_LINK.test(block.text))) return block;
    const { key, attributes } = block.node;
    const { marker, direction } = attributes;
    const before = { addresses, marker, direction };
    const [again = block] = readBlocks(block.text, expressions, before, false, isOpen).blocks;
    return { ...block, node: { ...again.node, key } };
  });
}
