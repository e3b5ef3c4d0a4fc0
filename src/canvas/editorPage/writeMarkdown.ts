import { Fragment, type Mark, type Node } from '@tiptap/pm/model';
import { appearanceOf, withoutFormatting } from './appearanceOf';
import { VERBATIM } from './extensions';
import { readBlocks } from './readMarkdown';

// Writes the blocks of the document editor as markdown. Typed characters such as "*" may have a meaning there, so the
// result is read again and compared.

type WriteOptions = {
  escapes?: boolean;
  movesPunctuation?: boolean;
  dropsItalics?: boolean;
  /** Writes "<" as "&#60;": the "\<" in "C:\Users\<you>" isn't an escape, but part of a path. */
  usesCodes?: boolean;
};

/** Ways to write a block, tried until it is read back unchanged. Each looks worse than the one before. */
const ATTEMPTS: WriteOptions[] = [
  {},
  { escapes: true },
  { escapes: true, movesPunctuation: true },
  { escapes: true, movesPunctuation: true, dropsItalics: true },
  { escapes: true, movesPunctuation: true, dropsItalics: true, usesCodes: true },
];

// Escapes markdown's special characters except "[": "\[" would begin a formula, and "\]" is enough to prevent a link.
// "_" has no meaning within a word.
const escapeSyntax = (text: string) =>
  text
    .replace(/[\\`*\]<~$]|(?<![\p{L}\p{M}\p{N}])_|_(?![\p{L}\p{M}\p{N}])|&(?=#?\w+;)/gu, '\\$&')
    .replace(/^(\s*)([#>+=|-])/, '$1\\$2')
    .replace(/^(\s*\d+)([.)])/, '$1\\$2');

export function writeBlock(block: Node): string {
  const wanted = appearanceOf(block);
  const results: { text: string; appearance: string }[] = [];
  for (const options of ATTEMPTS) {
    const text = write(block, options);
    const appearance = readBlocks(text, block.type.schema)
      .map(({ node }) => appearanceOf(node))
      .join('');
    if (appearance === wanted) return text;
    results.push({ text, appearance });
  }
  // Losing formatting is better than showing its asterisks.
  const best =
    results.find(({ appearance }) => withoutFormatting(appearance) === withoutFormatting(wanted)) ??
    results[0];
  return best?.text ?? '';
}

const longestRun = (text: string) => Math.max(0, ...Array.from(text.matchAll(/`+/g), ([run]) => run.length));

const isList = (node: Node) => node.type.name.endsWith('List');

const MARKERS = { bullet: ['-', '*', '+'], ordered: ['.', ')'] };

const markersFor = (list?: Node) =>
  list && isList(list) ? MARKERS[list.type.name === 'orderedList' ? 'ordered' : 'bullet'] : [];
const markerOf = (list?: Node): string => list?.attrs.marker ?? markersFor(list)[0];

const isBlank = ({ type, children }: Node) =>
  type.name === 'paragraph' &&
  children.every((child) => child.type.name === 'hardBreak' || /^[ \t\n]+$/.test(child.text ?? '-'));

/** Changes list markers where markdown would join two lists: the second one gets "*" instead of "-". */
export function keepListsApart(blocks: readonly Node[]): Node[] {
  let previous: Node | undefined;
  return blocks.map((block, index) => {
    if (isBlank(block)) return block;
    const markers = markersFor(block);
    const previousMarker = markers === markersFor(previous) ? markerOf(previous) : undefined;
    previous = block;
    if (!previousMarker || markerOf(block) !== previousMarker) return block;
    const next = blocks.slice(index + 1).find((other) => !isBlank(other));
    const otherMarkers = markers.filter((marker) => marker !== previousMarker);
    // Prefers a marker that the next list doesn't have either.
    const marker = otherMarkers.find((one) => one !== next?.attrs.marker) ?? otherMarkers[0];
    previous = block.type.create({ ...block.attrs, marker }, block.content);
    return previous;
  });
}

function write(node: Node, options: WriteOptions): string {
  const isItem = node.type.name.endsWith('Item');
  // Within an item, a list such as "- a" or "1. a" follows on the next line. Others need a blank line: "2. a" would be
  // read as text, and in other apps an empty "-" would underline a heading.
  const gapBefore = (child: Node, written: string) =>
    isItem && isList(child) && /^1?\D \S/.test(written) ? '\n' : '\n\n';
  const box = node.type.name === 'taskItem' ? `[${node.attrs.checked ? 'x' : ' '}] ` : '';
  const inner = () =>
    keepListsApart(node.children).reduce((text, child, index) => {
      const written = index === 0 ? (box + write(child, options)).trimEnd() : write(child, options);
      if (text && written) return text + gapBefore(child, written) + written;
      // An item that begins with a list has that on the next line, because "- - -" would be a horizontal rule.
      return text + (written && isItem && isList(child) ? '\n' : '') + written;
    }, '');

  switch (node.type.name) {
    case 'paragraph':
      return writeLine(node, options).trim();
    case 'heading':
      return `${'#'.repeat(node.attrs.level)} ${writeLine(node, options).replace(/\s*\n/g, ' ').trim()}`;
    case 'horizontalRule':
      return '---';
    case 'codeBlock': {
      // `VERBATIM` markdown, such as a formula, is written back as it was.
      if (node.attrs.language === VERBATIM) return node.textContent;
      const fence = '`'.repeat(Math.max(3, longestRun(node.textContent) + 1));
      return `${fence}${node.attrs.language ?? ''}\n${node.textContent}\n${fence}`;
    }
    case 'blockquote':
      return inner().replace(/^(.?)/gm, (first) => (first ? `> ${first}` : '>'));
    case 'bulletList':
    case 'orderedList':
    case 'taskList': {
      let number = node.attrs.start - 1;
      const items = node.children.map((item) => {
        number = item.attrs.value ?? number + 1;
        return writeItem(node, item, number, options);
      });
      return items.join('\n');
    }
    case 'table':
      return writeTable(node, options);
    default:
      return inner();
  }
}

function writeItem(list: Node, item: Node, number: number, options: WriteOptions) {
  const marker = `${list.type.name === 'orderedList' ? number : ''}${markerOf(list)} `;
  const content = write(item, options).replace(/\n(?=.)/g, `\n${' '.repeat(marker.length)}`);
  return ((content.startsWith('\n') ? marker.trimEnd() : marker) + content).trimEnd();
}

const RULES: Record<string, string | undefined> = { left: ':---', center: ':---:', right: '---:' };

function writeTable(table: Node, options: WriteOptions) {
  const line = (cells: string[]) => `| ${cells.join(' | ')} |`;
  const writeCell = (cell: Node) => write(cell, options).replace(/\|/g, '\\|').replace(/ *\n+/g, '<br>');
  const [head = '', ...body] = table.children.map((row) => line(row.children.map(writeCell)));
  const rule = line(table.firstChild?.children.map((cell) => RULES[cell.attrs.align] ?? '---') ?? []);
  return [head, rule, ...body].join('\n');
}

function writeLine({ children }: Node, options: WriteOptions) {
  let line = children;
  if (options.dropsItalics) line = joinSameFormat(line.map(dropMixedItalics));
  if (options.movesPunctuation) line = joinSameFormat(line.flatMap(movePunctuationOut));
  return writeInline(line, options);
}

const joinSameFormat = (line: readonly Node[]) => Fragment.fromArray(line).content;

const DELIMITERS: Record<string, string | undefined> = { bold: '**', italic: '*', strike: '~~' };

/** Of formats that begin at the same place, the longest is the outermost. */
function writeInline(nodes: readonly Node[], options: WriteOptions, openMarks: readonly Mark[] = []): string {
  let text = '';
  for (let index = 0; index < nodes.length; ) {
    const node = nodes[index] as Node;
    const endOf = (mark: Mark) => {
      const end = nodes.findIndex((other, at) => at > index && !mark.isInSet(other.marks));
      return end < 0 ? nodes.length : end;
    };
    const [mark] = node.marks
      .filter((one) => !one.type.spec.code && !one.isInSet(openMarks))
      .sort((a, b) => endOf(b) - endOf(a));
    const end = mark ? endOf(mark) : index + 1;
    const written = mark
      ? wrap(mark, writeInline(nodes.slice(index, end), options, [...openMarks, mark]))
      : writeLeaf(node, options);
    // "![" would begin a picture.
    text = (written.startsWith('[') ? text.replace(/!$/, '\\!') : text) + written;
    index = end;
  }
  return text;
}

/** The vowels of Hindi, Nepali and Bengali are marks (`\p{M}`). */
const WORD = /[\p{L}\p{M}\p{N}]/u;

/** Moves punctuation out of formatting that touches a word: "**Oh!**s" isn't bold, but "**Oh**!s" is. */
function movePunctuationOut(node: Node, index: number, line: readonly Node[]): Node[] {
  /** Returns the formatting that a neighbour lacks, if one of its letters touches this text. */
  const marksMissingIn = (neighbour: Node | undefined, letterIndex: number) =>
    neighbour?.text && WORD.test(neighbour.text.at(letterIndex) ?? '')
      ? node.marks.filter((mark) => mark.type.name in DELIMITERS && !mark.isInSet(neighbour.marks))
      : [];
  const [marksAtStart, marksAtEnd] = [
    marksMissingIn(line[index - 1], -1),
    marksMissingIn(line[index + 1], 0),
  ];
  const marksAtEdges = [...marksAtStart, ...marksAtEnd];
  if (!node.text || marksAtEdges.length === 0) return [node];

  const textWithout = (text: string, removed: Mark[]) =>
    text
      ? node.type.schema.text(
          text,
          node.marks.filter((mark) => !removed.includes(mark)),
        )
      : [];
  // In "**[Oh](…)**s", the asterisks would still touch punctuation, and in crossed-out text the "~~". So the formatting
  // that begins or ends there is dropped.
  const isPlain = node.marks.every(({ type }) => type.name === 'bold' || type.name === 'italic');
  if (node.marks.length > 1 && !isPlain) return [textWithout(node.text, marksAtEdges)].flat();
  const start = marksAtStart.length > 0 ? node.text.search(/[\p{L}\p{M}\p{N}]|$/u) : 0;
  const end = marksAtEnd.length > 0 ? node.text.search(/[^\p{L}\p{M}\p{N}]*$/u) : node.text.length;
  return [
    textWithout(node.text.slice(0, start), marksAtStart),
    textWithout(node.text.slice(start, end), []),
    // Without any letters, `start` is after `end`.
    textWithout(node.text.slice(Math.max(start, end)), marksAtEnd),
  ].flat();
}

/**
 * Where bold italic text touches other text within a word, markdown confuses the asterisks. This drops the italics of
 * both.
 */
function dropMixedItalics(node: Node, index: number, line: readonly Node[]): Node {
  const has = ({ marks }: Node, name: string) => marks.some(({ type }) => type.name === name);
  const isMixed = (before?: Node, after?: Node) =>
    /\S$/.test(before?.text ?? '') &&
    /^\S/.test(after?.text ?? '') &&
    [before, after].some((one) => one && has(one, 'bold') && has(one, 'italic'));
  return isMixed(line[index - 1], node) || isMixed(node, line[index + 1])
    ? node.mark(node.marks.filter(({ type }) => type.name !== 'italic'))
    : node;
}

function wrap(mark: Mark, text: string) {
  const delimiter = DELIMITERS[mark.type.name];
  const { href, title } = mark.attrs;
  if (!delimiter)
    return text === href && !title && /^\w+:\S+$/.test(href)
      ? `<${href}>`
      : `[${text}]${linkTarget(href, title)}`;
  // Keeps spaces outside the formatting, because "** bold**" isn't bold.
  return text.replace(/\S(?:[\s\S]*\S)?/, (words) => delimiter + words + delimiter);
}

const linkTarget = (url: string, title?: string | null) =>
  `(${/[\s()]/.test(url) ? `<${url}>` : url}${title ? ` "${title.replaceAll('"', '\\"')}"` : ''})`;

function writeLeaf({ type, attrs, marks, text = '' }: Node, options: WriteOptions) {
  const has = (name: string) => marks.some((mark) => mark.type.name === name);
  // A soft line break was read without the two spaces that markdown usually needs.
  if (type.name === 'hardBreak') return attrs.isSoft ? '\n' : '  \n';
  if (type.name === 'image') return `![${attrs.alt ?? ''}]${linkTarget(attrs.src, attrs.title)}`;
  if (!has('code')) {
    if (has('verbatim') || !options.escapes) return text;
    const escaped = options.usesCodes
      ? escapeSyntax(text).replace(/\\([\\<])/g, (_, sign) => `&#${sign.charCodeAt(0)};`)
      : escapeSyntax(text);
    // A "[" in a link's text would be paired with the link's own "]".
    return has('link') ? escaped.replaceAll('[', '&#91;') : escaped;
  }
  const ticks = '`'.repeat(longestRun(text) + 1);
  // Markdown removes a space from both ends of code. They are added here if the code needs them or has its own.
  return ticks + (/^`|`$|^ .*\S.* $/.test(text) ? ` ${text} ` : text) + ticks;
}
