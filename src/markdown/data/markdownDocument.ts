import type { Env } from 'markdown-it';
import { fastStartsWith } from './fastStartsWith';
import { keepUnchanged } from './keepUnchanged';
import { isList, type MarkdownNode, type MarkdownNodeType, readNodes } from './markdownNodes';
import { markdownParser, PENDING_LINK } from './markdownParser';
import { type MathExpression, withMathSources } from './math/math';
import { neededDirection, type TextDirection } from './textDirection';
import { completeLastLine, endsInFence } from './unfinishedEnd';

/**
 * A parsed text, as a list of blocks. While the text grows, usually only its last block is parsed again. The others
 * stay the same objects, so React needn't render them again.
 */
export type MarkdownDocument = {
  text: string;
  isStreaming: boolean;
  /** The blocks in groups, so that React has fewer elements to compare. An unchanged group stays the same object. */
  sections: MarkdownNode[][];
  finished: Finished;
};

const SECTION_LENGTH = 16;
/** Longer, because screen readers read each section as a list of its own. */
const MAX_LIST_SECTION_LENGTH = 200;

const continuesList = (above: MarkdownNode | undefined, { type }: MarkdownNode) =>
  isList(type) && above?.type === type;

/** Returns one group for each list, and one for every other block. */
export function joinLists(blocks: MarkdownNode[]) {
  const groups: [MarkdownNode, ...MarkdownNode[]][] = [];
  for (const block of blocks) {
    const group = groups.at(-1);
    if (group && continuesList(group[0], block)) group.push(block);
    else groups.push([block]);
  }
  return groups;
}

/** The part that later text can't change, except for links such as "[docs][1]", whose address may follow. */
type Finished = {
  text: string;
  blocks: Block[];
  addresses: Addresses;
  /** The number of the next item, if a numbered list continues. */
  marker?: string;
  /** The direction of a list that continues. */
  direction?: TextDirection;
};

type Block = { node: MarkdownNode; text: string };

/** Link addresses by their labels, as the parser normalises them. */
type Addresses = NonNullable<Env['references']>;

type Expressions = ReadonlyMap<string, MathExpression>;

/** Longer texts are shown without formatting, which could take minutes. */
const MAX_TEXT_LENGTH = 250_000;

/** Further tables are shown as their source. */
const MAX_CELLS = 3000;

const NOTHING_FINISHED: Finished = { text: '', blocks: [], addresses: {} };

/**
 * `expressions` contains the text's math, by the ids in the placeholders. `previous` is the result for an earlier
 * version of the text, to reuse its unchanged parts.
 */
export function readMarkdown(
  text: string,
  expressions: Expressions = new Map(),
  isStreaming = false,
  previous?: MarkdownDocument,
): MarkdownDocument {
  if (text.length > MAX_TEXT_LENGTH) return asPlainText(text, expressions, isStreaming);

  // The parser counts lines with these line breaks.
  const lines = text.includes('\r') ? text.replace(/\r\n?/g, '\n') : text;
  const alreadyFinished =
    previous && fastStartsWith(lines, previous.finished.text) ? previous.finished : NOTHING_FINISHED;
  const rest = readBlocks(
    lines.slice(alreadyFinished.text.length),
    expressions,
    alreadyFinished,
    isStreaming,
  );

  const finished = isStreaming ? finishBlocks(alreadyFinished, rest, expressions) : alreadyFinished;
  const unfinishedBlocks = rest.blocks.slice(finished.blocks.length - alreadyFinished.blocks.length);
  const finishedBlocks = isStreaming
    ? finished.blocks
    : withAddresses(alreadyFinished, rest.addresses, expressions, false);
  const previousBlocks = previous?.sections.flat();
  const blocks = [
    ...finishedBlocks.map(({ node }) => node),
    ...unfinishedBlocks.map(({ node }, index) =>
      keepUnchanged(node, previousBlocks?.[finishedBlocks.length + index]),
    ),
  ];
  return { text, isStreaming, sections: groupIntoSections(blocks, previous?.sections), finished };
}

function asPlainText(text: string, expressions: Expressions, isStreaming: boolean): MarkdownDocument {
  const node = (type: MarkdownNodeType, content: string, children: MarkdownNode[]): MarkdownNode => ({
    key: '0',
    type,
    content,
    children,
    attributes: {},
  });
  const source = withMathSources(text, expressions);
  const paragraph = node('paragraph', '', [node('textgroup', '', [node('text', source, [])])]);
  return { text, isStreaming, sections: [[paragraph]], finished: NOTHING_FINISHED };
}

function groupIntoSections(blocks: MarkdownNode[], previous: MarkdownNode[][] = []) {
  const sections: MarkdownNode[][] = [];
  for (const [index, block] of blocks.entries()) {
    const section = sections.at(-1);
    const maxLength = continuesList(blocks[index - 1], block) ? MAX_LIST_SECTION_LENGTH : SECTION_LENGTH;
    if (section && section.length < maxLength) section.push(block);
    else sections.push([block]);
  }
  return sections.map((section, sectionIndex) => {
    const previousSection = previous[sectionIndex];
    const isUnchanged =
      previousSection?.length === section.length &&
      section.every((block, index) => block === previousSection[index]);
    return isUnchanged ? previousSection : section;
  });
}

type Reading = ReturnType<typeof readBlocks>;

function readBlocks(
  text: string,
  expressions: Expressions,
  before: Partial<Finished>,
  isStreaming = false,
  awaitsAddresses = isStreaming,
) {
  const references: Addresses = Object.create(before.addresses ?? null);
  const shown = isStreaming ? completeLastLine(text) : text;
  const tokens = markdownParser.parse(shown, {
    references,
    isStreaming,
    awaitsAddresses,
    cellsLeft: MAX_CELLS,
  });
  const nodes = readNodes(tokens, expressions);
  // The unfinished last line may close the last code block or begin another one. So the block only counts as open if it
  // is open both with and without that line.
  const last = isStreaming && endsInFence(text) && endsInFence(shown) ? lastLeaf(nodes) : undefined;
  if (last) last.isStreaming = true;
  for (const node of nodes) {
    const direction = neededDirection(node);
    if (direction) node.attributes.direction = direction;
  }
  const [first] = nodes;
  if (first?.type === 'ordered_list' && before.marker) renumberFrom(first, Number(before.marker));
  if (first && isList(first.type) && before.direction) first.attributes.direction = before.direction;

  const position = before.blocks?.length ?? 0;
  const parts = nodes
    .flatMap(splitIntoItems)
    .map((node, index) => ({ ...node, key: String(position + index) }));
  const starts = lineStarts(text, parts);
  const blocks = parts.map((node, index) => ({ node, text: text.slice(starts[index], starts[index + 1]) }));
  /** Without the inherited addresses. */
  const addresses = { ...references };
  return { text, blocks, addresses };
}

function renumberFrom({ children }: MarkdownNode, number: number) {
  const offset = number - Number(children[0]?.attributes.marker ?? number);
  for (const { attributes } of children) attributes.marker = String(Number(attributes.marker) + offset);
}

function lastLeaf(nodes: MarkdownNode[]): MarkdownNode | undefined {
  const last = nodes.at(-1);
  return last?.children.length ? lastLeaf(last.children) : last;
}

/** Splits an outermost list into one block per item. Otherwise, each new word would parse the whole list again. */
function splitIntoItems(node: MarkdownNode): MarkdownNode[] {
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
  let lineIndex = 0;
  return nodes.map(({ line = 0 }) => {
    for (; lineIndex < line; lineIndex++) position = text.indexOf('\n', position) + 1;
    return position;
  });
}

/**
 * Adds the completed blocks to the finished part. A block is complete when the next one begins, unless that is a table,
 * whose first row may belong to the paragraph above.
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
 * Parses those blocks again that use a newly found link address, and at the end also those whose address never came.
 */
function withAddresses(
  { blocks, addresses: known }: Finished,
  found: Addresses,
  expressions: Expressions,
  isStreaming: boolean,
) {
  if (isStreaming && !Object.keys(found).length) return blocks;
  const addresses = { ...found, ...known };
  const { normalizeReference } = markdownParser.utils;
  return blocks.map((block) => {
    const labels = block.text.matchAll(/\[((?:\\.|[^[\]\\])+)\]/g);
    const usesFoundAddress = [...labels].some(([, label = '']) =>
      Object.hasOwn(found, normalizeReference(label)),
    );
    if (!usesFoundAddress && (isStreaming || !PENDING_LINK.test(block.text))) return block;
    const { key, attributes } = block.node;
    const { marker, direction } = attributes;
    const before = { addresses, marker, direction };
    const [reparsed = block] = readBlocks(block.text, expressions, before, false, isStreaming).blocks;
    return { ...block, node: { ...reparsed.node, key } };
  });
}
