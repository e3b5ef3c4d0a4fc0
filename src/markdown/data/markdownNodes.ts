import type { Token } from 'markdown-it';
import { splitContentWithCitations } from './citationMarks';
import { itemNumbers } from './itemNumbers';
import { estimateMath } from './math/estimateMath';
import { countSymbols, type MathExpression, mathPlaceholders, withMathSources } from './math/math';
import type { TextDirection } from './textDirection';

/** A part of a formatted text, such as a paragraph, a link or a word in bold. */
export type MarkdownNode = {
  /** Unique among its siblings. */
  key: string;
  type: MarkdownNodeType;
  /** The text of a node without children. */
  content: string;
  children: MarkdownNode[];
  /** The text after the opening marks of fenced code, such as "js". */
  sourceInfo?: string;
  isStreaming?: boolean;
  attributes: {
    href?: string;
    /** The CSS of a table cell, for its alignment. */
    style?: string;
    /** The number of a list item, the first number of a numbered list, or the name of a footnote. */
    marker?: string;
    task?: 'open' | 'done';
    /** Set for an outermost block whose direction platforms don't find by its first letter. */
    direction?: TextDirection;
  };
  expression?: MathExpression;
  /** The numbers of the cited sources. */
  numbers?: number[];
  /** The line in which a block begins, counted in the text that was parsed with it. */
  line?: number;
};

const nodeTypes = {
  blockquote: 'blockquote',
  bullet_list: 'bullet_list',
  code_block: 'code_block',
  code_inline: 'code_inline',
  em: 'em',
  fence: 'fence',
  footnote: 'footnote',
  footnote_mark: 'footnote_mark',
  h1: 'heading1',
  h2: 'heading2',
  h3: 'heading3',
  h4: 'heading4',
  h5: 'heading4',
  h6: 'heading4',
  hardbreak: 'hardbreak',
  hr: 'hr',
  image: 'image',
  link: 'link',
  list_item: 'list_item',
  ordered_list: 'ordered_list',
  paragraph: 'paragraph',
  s: 's',
  softbreak: 'softbreak',
  strong: 'strong',
  table: 'table',
  tbody: 'tbody',
  td: 'td',
  text: 'text',
  th: 'th',
  thead: 'thead',
  tr: 'tr',
  u: 'u',
} as const;

type ParserName = keyof typeof nodeTypes;
const isParserName = (name: string): name is ParserName => Object.hasOwn(nodeTypes, name);

export type MarkdownNodeType = (typeof nodeTypes)[ParserName] | 'textgroup' | 'math' | 'citation';

export const isList = (type: MarkdownNodeType) => type === 'bullet_list' || type === 'ordered_list';

export const isBreak = (node?: MarkdownNode) => node?.type === 'softbreak' || node?.type === 'hardbreak';

/** A malicious text could nest thousands of marks, and rendering calls itself for each level. */
const MAX_DEPTH = 40;

const mathCost = ({ expression }: MathExpression) => 6 + countSymbols(expression);

/** The maximum `mathCost` of a text's formulas, about 700 short ones. Others are shown as source. */
const MATH_BUDGET = 7000;

/** In ems, about the width of a line on a phone. */
const MAX_INLINE_MATH_WIDTH = 26;

/**
 * Turns the parser's flat list of tokens into a tree. `expressions` contains the math by the ids in the placeholders.
 * All nodes of a text share the `budget`.
 */
export function readNodes(
  tokens: Token[],
  expressions: ReadonlyMap<string, MathExpression>,
  budget = { math: MATH_BUDGET, drawn: new Set<string>() },
): MarkdownNode[] {
  const root: MarkdownNode[] = [];
  const openNodes: MarkdownNode[] = [];

  function add(type: MarkdownNodeType, details: Partial<MarkdownNode> = {}) {
    const siblings = openNodes.at(-1)?.children ?? root;
    const key = String(siblings.length);
    const node: MarkdownNode = { type, content: '', children: [], attributes: {}, ...details, key };
    siblings.push(node);
    return node;
  }

  function addText(text: string) {
    for (const [index, part] of text.split(mathPlaceholders()).entries()) {
      // The parts at odd indexes are the ids of placeholders.
      const expression = index % 2 ? expressions.get(part) : undefined;
      // A formula that occurs again costs little: its drawing is cached.
      if (expression) budget.math -= budget.drawn.has(expression.id) ? 1 : mathCost(expression);
      if (expression) budget.drawn.add(expression.id);
      if (expression && budget.math < 0) add('text', { content: expression.source });
      else if (expression) add('math', { content: expression.expression, expression });
      else if (index % 2) add('text', { content: `%%MATH_${part}%%` });
      // A press on a citation would open both the source and the link.
      else if (openNodes.some(({ type }) => type === 'link')) add('text', { content: part });
      else for (const piece of splitContentWithCitations(part)) add(piece.type, piece);
    }
  }

  /** Puts the source back into code and link addresses, which contain no math. */
  const withMathSource = (text: string) => withMathSources(text, expressions);

  function addNode(token: Token) {
    const name = /^heading/.test(token.type) ? token.tag : token.type.replace(/_open$/, '');
    const attribute = (key: string) => {
      const value = token.attrGet(key);
      return value === null ? undefined : withMathSource(String(value));
    };
    return add(isParserName(name) ? nodeTypes[name] : 'text', {
      content: withMathSource(token.content),
      sourceInfo: name === 'fence' ? token.info : undefined,
      line: token.map?.[0],
      attributes: {
        href: attribute('href') ?? attribute('src'),
        style: attribute('style'),
        marker: /^(?:footnote|list_item)$/.test(name) ? token.info || undefined : attribute('start'),
      },
    });
  }

  function addInline(inlineNodes: MarkdownNode[]) {
    const nodes = inlineNodes.slice(0, inlineNodes.findLastIndex((node) => !isBreak(node)) + 1);
    const isInCell = /^t[dh]$/.test(openNodes.at(-1)?.type ?? '');
    for (const part of splitAtBlocks(joinPunctuation(nodes), isInCell)) {
      if (Array.isArray(part)) add('textgroup', { children: part });
      else add('math', part);
    }
  }

  for (const token of tokens) {
    if (token.nesting < 0) finish(openNodes.pop());
    else if (token.type === 'inline') addInline(readNodes(token.children ?? [], expressions, budget));
    else if (token.type === 'text') addText(token.content);
    else {
      const node = addNode(token);
      const isTooDeep = openNodes.length >= MAX_DEPTH;
      // The content of a node that is nested too deeply goes into the deepest allowed one, which is pushed again.
      if (token.nesting > 0) openNodes.push((isTooDeep && openNodes.at(-1)) || node);
    }
  }
  return root;
}

const isLongMath = ({ expression }: MarkdownNode) =>
  !!expression && estimateMath(expression.expression, false).width > MAX_INLINE_MATH_WIDTH;

/**
 * Moves the punctuation after a formula into it, if the formula gets a line of its own. Otherwise the punctuation would
 * begin the next line.
 */
function joinPunctuation(nodes: MarkdownNode[]) {
  const joined = [...nodes];
  for (const [at, math] of nodes.entries()) {
    const [text, afterText] = [nodes[at + 1], nodes[at + 2]];
    const [punctuation] =
      /^\s?[.,;:!?。，；：！？।،؛؟۔]+(?=\s|$)/.exec(text?.type === 'text' ? text.content : '') ?? [];
    if (!text || !punctuation || !math.expression) continue;
    const isAloneOnLine =
      punctuation === text.content &&
      (!afterText || isBreak(afterText)) &&
      (!nodes[at - 1] || isBreak(nodes[at - 1]));
    if (!isLongMath(math) && !(math.expression.isBlock && isAloneOnLine)) continue;
    const expression = {
      ...math.expression,
      expression: `${math.expression.expression}\\text{${punctuation.trim()}}`,
    };
    joined[at] = { ...math, content: expression.expression, expression };
    joined[at + 1] = { ...text, content: text.content.slice(punctuation.length) };
  }
  // Leaves out texts that are now empty.
  const isUnchanged = (node: MarkdownNode, at: number) => node === nodes[at];
  return joined.filter((node, at) => isUnchanged(node, at) || node.type === 'math' || node.content);
}

/**
 * Splits a paragraph into groups of text, and formulas that get a line of their own: long ones, and blocks such as
 * "$$x$$" without text next to them.
 */
function splitAtBlocks(nodes: MarkdownNode[], isInCell: boolean) {
  const isDrawnAsBlock = (at: number) => {
    const expression = nodes[at]?.expression;
    if (!expression) return false;
    if (!isInCell && isLongMath(nodes[at] as MarkdownNode)) return true;
    return expression.isBlock && [nodes[at - 1], nodes[at + 1]].every((next) => !next || isBreak(next));
  };
  const parts: (MarkdownNode | MarkdownNode[])[] = [];

  for (const [at, node] of nodes.entries()) {
    const isNextToBlock = isDrawnAsBlock(at - 1) || isDrawnAsBlock(at + 1);
    if (isDrawnAsBlock(at)) parts.push(node);
    else if (!isBreak(node) || !isNextToBlock) {
      const beginsLine = node.type === 'text' && isDrawnAsBlock(at - 1);
      const shown = beginsLine ? { ...node, content: node.content.trimStart() } : node;
      const text = parts.at(-1);
      if (Array.isArray(text)) text.push(shown);
      else parts.push([shown]);
    }
  }
  return parts;
}

function finish(node: MarkdownNode | undefined) {
  if (node?.type === 'ordered_list') numberItems(node);
  else if (node?.type === 'link' && node.children.length === 0) showAddress(node);
  else readCheckbox(node);
}

function numberItems({ children }: MarkdownNode) {
  const numbers = itemNumbers(children.map(({ attributes }) => Number(attributes.marker ?? 1)));
  for (const [index, { attributes }] of children.entries()) attributes.marker = String(numbers[index]);
}

function showAddress({ children, attributes }: MarkdownNode) {
  children.push({ key: '0', type: 'text', content: attributes.href ?? '', children: [], attributes: {} });
}

/** Reads the checkbox of an item such as "- [x] Done". */
function readCheckbox(node: MarkdownNode | undefined) {
  // The first text of the first group of texts in the first paragraph.
  const text = node?.type === 'list_item' ? node.children[0]?.children[0]?.children[0] : undefined;
  const [box, tick] = /^\[([ x])\](?: |$)/i.exec(text?.content ?? '') ?? [];
  if (!node || !text || !box) return;
  node.attributes.task = tick === ' ' ? 'open' : 'done';
  text.content = text.content.slice(box.length);
}
