import type { StateBlock, StateInline } from 'markdown-it';

/**
 * Two rules for the markdown parser: `readTag` reads HTML within a line, such as "H<sub>2</sub>O", and `readTagLine`
 * whole lines, such as "<details>". Other tags stay text, such as <YOUR_API_KEY>.
 * In the parser's state, a line reaches from `bMarks` to `eMarks`, `sCount` is its indentation, and `blkIndent` that of
 * the block around it. `env.unfinishedText` is the end of a reply that is still being written.
 */

/** The mark of markdown that looks the same as each tag. */
const marks: Record<string, string | undefined> = {
  b: 'strong',
  strong: 'strong',
  i: 'em',
  em: 'em',
  s: 's',
  del: 's',
  u: 'u',
  ins: 'u',
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((level) => [`h${level}`, 'strong'])),
};

const BLOCKS = 'details|summary|div|center|p|section|blockquote|h[1-6]|[uo]l|li|(?:final_)?answer|response';
const IS_BLOCK = new RegExp(`^(?:${BLOCKS})$`);
/** These tags only affect the layout: their text is shown without them. */
const LAYOUT = `${BLOCKS}|span|font|kbd|mark|small|big`;

const TAG = new RegExp(
  `<(?:br|sub|sup|img|a|code|${Object.keys(marks).join('|')}|${LAYOUT})(?:\\s[^<>]*)?/?>`,
  'iy',
);
const LAYOUT_TAG = `</?(?:${LAYOUT})(?:\\s[^<>]*)?>`;
/**
 * Matches a layout tag at the edge of a line and next to text, as in "<p>Text", or "<details>" before its summary.
 * Elsewhere, the text is usually about the tag, as in "<p> is a paragraph".
 */
const LAYOUT_AT_EDGE = new RegExp(
  `(?<=^|\\n)${LAYOUT_TAG}(?![\\s:,;.)–-]|$)|(?<=\\S)${LAYOUT_TAG}(?=\\n|$)|<details>(?=\\s*<summary>.{1,99}</)`,
  'iy',
);

export const INCOMPLETE_TAG = new RegExp(
  `</?[a-z]{0,10}\\d?/?$|<(?:br|su[bp]|img|table|pre|a|code|${Object.keys(marks).join('|')}|${LAYOUT})\\s[^<>]*$|<!-{0,2}$`,
  'i',
);

const MAX_ELEMENT_LENGTH = 2000;

const nameOf = (tag: string) => /\w+/.exec(tag)?.[0].toLowerCase() ?? '';

/** Reads an element within a line. If `silent` is set, the parser only asks where the element ends. */
export function readTag(state: StateInline, silent: boolean) {
  const { src, pos: start, posMax } = state;
  if (src[start] !== '<') return false;
  TAG.lastIndex = start;
  const tag = TAG.exec(src)?.[0] ?? '';
  const name = nameOf(tag);
  const inside = start + tag.length;

  if (name === 'br') {
    if (!silent) state.push('hardbreak', 'br', 0);
    state.pos = inside + (/^[ \t]*\n?[ \t]*/.exec(src.slice(inside, inside + 80))?.[0].length ?? 0);
    return true;
  }
  // -1 if there is no closing tag, and '' if no known tag begins here.
  const closingIndex =
    name && src.slice(inside, inside + MAX_ELEMENT_LENGTH).search(new RegExp(`</${name}>`, 'i'));
  const isClosed = closingIndex !== '' && closingIndex >= 0 && inside + closingIndex <= posMax;
  // While a reply is being written, the closing tag may still arrive. But before a space or punctuation, the tag is
  // probably what the text is about.
  const mayStillClose = src === state.env.unfinishedText && !/^[\s:,;.)]/.test(src.slice(inside, posMax));
  const lacksPartner = !isClosed && !mayStillClose;
  // Leaves out images, and layout tags at the edge of a line. Without a `name`, this is a closing or unknown tag.
  if (!name || lacksPartner || name === 'img') {
    LAYOUT_AT_EDGE.lastIndex = start;
    // A text about HTML may say "the <img> tag".
    const ignoredTag = name === 'img' && /\ssrc/i.test(tag) ? tag : LAYOUT_AT_EDGE.exec(src)?.[0];
    if (!ignoredTag) return false;
    state.pos += ignoredTag.length;
    return true;
  }

  const end = isClosed ? inside + Number(closingIndex) : posMax;
  // Hidden until they are complete, because their whole text decides how they are drawn.
  const isHidden = !isClosed && /^su[bp]$/.test(name);
  const isBlock = IS_BLOCK.test(name);
  if (!silent && isBlock) breakLine(state);
  if (!silent && !isHidden) readElement(state, tag, inside, end);
  state.pos = isClosed ? end + `</${name}>`.length : end;
  state.posMax = posMax;
  if (isBlock) {
    const [spaces = ''] = /^[ \t]*/.exec(src.slice(state.pos, posMax)) ?? [];
    state.pos += spaces.length;
    if (!silent && /^./.test(src.slice(state.pos, posMax))) breakLine(state);
  }
  return true;
}

/** Begins a new line, unless the text is already at the beginning of one. */
function breakLine(state: StateInline) {
  const before = state.tokens.findLast(({ type, content }) => content || type.endsWith('break'));
  if (state.pending.trim() || (before && !before.type.endsWith('break'))) state.push('hardbreak', 'br', 0);
  else state.pending = '';
}

function readElement(state: StateInline, tag: string, start: number, end: number) {
  const name = nameOf(tag);
  const text = state.src.slice(start, end);
  // Whole words in "<sup>" after a space are small print, not a superscript.
  const isSmallPrint = /\p{L}{3}/u.test(text) && !/\S/.test(state.src[start - tag.length - 1] ?? '');
  const converted = /^su[bp]$/.test(name) && !isSmallPrint ? raiseOrLower(text, name === 'sup') : null;
  if (converted !== null) {
    state.push('text', '', 0).content = converted;
    return;
  }
  if (name === 'code') {
    state.push('code_inline', 'code', 0).content = text;
    return;
  }
  const address = name === 'a' ? /\shref\s*=\s*["']?([^"'\s>]+)/i.exec(tag)?.[1] : undefined;
  const isLink = address !== undefined && start < end && state.md.validateLink(address);
  const mark = isLink ? 'link' : Object.hasOwn(marks, name) ? marks[name] : undefined;
  if (mark) state.push(`${mark}_open`, mark, 1).attrs = isLink ? [['href', address]] : null;
  const { env } = state;
  // The number of the next item in a numbered list, or 0. A nested list counts its own items.
  const itemNumber = Number(env.itemNumber ?? 0);
  if (name === 'li') {
    state.pending += itemNumber ? `${itemNumber}. ` : '• ';
    if (itemNumber) env.itemNumber = itemNumber + 1;
  }
  if (/^[uo]l$/.test(name)) env.itemNumber = name === 'ol' ? 1 : 0;
  state.pos = start;
  state.posMax = end;
  // Increases the nesting level, which the parser limits. For a mark, `state.push` does this.
  if (!mark) state.level++;
  state.md.inline.tokenize(state);
  if (!mark) state.level--;
  if (/^[uo]l$/.test(name)) env.itemNumber = itemNumber;
  if (mark) state.push(`${mark}_close`, mark, -1);
}

// The characters at the same position correspond, such as "2", "²" and "₂". Unicode lacks some, hence the spaces.
const PLAIN = '0123456789+-=()abcdefghijklmnoprstuvwxyz−';
const RAISED = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ⁻';
const LOWERED = '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₐ   ₑ  ₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥ ₓ  ₋';

/** Turns "2" into "²", but "1.5" into "^1.5", as Unicode has no raised ".". */
function raiseOrLower(text: string, isUp: boolean): string | null {
  if (!/^[\p{L}\p{N}+\-−=().,/ ]+$/u.test(text)) return null;
  const letters = [...text].map(
    (letter) => [...(isUp ? RAISED : LOWERED)][[...PLAIN].indexOf(letter)] ?? ' ',
  );
  if (!letters.includes(' ')) return letters.join('');
  return `${isUp ? '^' : '_'}${/^[\p{L}\p{N}.]+$/u.test(text) ? text : `(${text})`}`;
}

const LAYOUT_LINE = new RegExp(`^(?:\\s*${LAYOUT_TAG})+\\s*$`, 'i');
const HEADING = /^<h([1-6])(?:\s[^<>]*)?>((?:(?!<\/h\1>).)*)(?:<\/h\1>)?\s*$/i;

const toMarkdown: Record<string, ((html: string) => string) | undefined> = {
  table: tableOf,
  blockquote: (html) => withoutTags(html, 'blockquote').replace(/^[ \t]*/gm, '> '),
  pre: (html) =>
    `~~~~~~${/\blanguage-([\w+#-]+)/.exec(html)?.[1] ?? ''}\n${decodeEntities(withoutTags(html, 'pre|code'))}\n~~~~~~`,
};
/** Also removes an incomplete tag at the end, such as "</tab". */
const withoutTags = (html: string, tags: string) =>
  html.replace(new RegExp(`</?(?:${tags})(?:\\s[^<>]*)?(?:>|$)|</?[a-z]*$`, 'gi'), '').trim();
const entities: Record<string, string> = { lt: '<', gt: '>', quot: '"', amp: '&' };
const decodeEntities = (code: string) =>
  code.replace(/&(lt|gt|quot|amp);/g, (_, name) => entities[name] ?? '');

/** Reads layout tags, comments, rules, headings, quotations, code and tables. */
export function readTagLine(state: StateBlock, startLine: number, endLine: number, silent: boolean) {
  const lineAt = (line: number) =>
    state.src.slice((state.bMarks[line] ?? 0) + (state.tShift[line] ?? 0), state.eMarks[line]);
  const line = lineAt(startLine);
  // Four spaces of indentation make a line code.
  if (line[0] !== '<' || (state.sCount[startLine] ?? 0) - state.blkIndent >= 4) return false;

  const [, level, title = ''] = HEADING.exec(line) ?? [];
  const [, convertedTag = ''] = /^<(table|blockquote|pre)[\s>]/i.exec(line) ?? [];
  const isRule = /^<hr\s*\/?>\s*$/i.test(line);
  const endMark = line.startsWith('<!--') ? '-->' : convertedTag && `</${convertedTag.toLowerCase()}>`;
  if (!level && !endMark && !isRule && !LAYOUT_LINE.test(line)) return false;
  let lastLine = startLine;
  while (endMark && lastLine < endLine && !lineAt(lastLine).toLowerCase().includes(endMark)) lastLine++;
  // An element without an end stays text, unless its end may still arrive. So does a comment before text.
  if (lastLine === endLine && !state.env.isStreaming) return false;
  if (endMark === '-->' && lastLine < endLine && !/-->\s*$/.test(lineAt(lastLine))) return false;
  // Whether the list item contains only this line: the next one is indented less.
  const isWholeItem =
    state.parentType === 'list' &&
    (startLine + 1 >= endLine || (state.sCount[startLine + 1] ?? 0) < state.blkIndent);
  // In a list of tags, such as "- <div>", the tag is the text of the item.
  if (isWholeItem && !silent && !endMark && !level && !isRule && /^<\w+>\s*$/i.test(line)) return false;
  if (silent) return true;

  state.line = Math.min(lastLine + 1, endLine);
  if (isRule) state.push('hr', 'hr', 0).map = [startLine, state.line];
  else if (level) {
    state.push('heading_open', `h${level}`, 1).map = [startLine, state.line];
    const text = state.push('inline', '', 0);
    Object.assign(text, { content: title.trim(), map: [startLine, state.line], children: [] });
    state.push('heading_close', `h${level}`, -1);
  } else if (convertedTag) {
    const html = state.getLines(startLine, state.line, state.blkIndent, false);
    parseConverted(state, toMarkdown[convertedTag.toLowerCase()]?.(html) ?? '', startLine);
  }
  return true;
}

const withoutTableTags = (html: string) =>
  withoutTags(html, 'table|caption|colgroup|col|thead|tbody|tfoot|tr|td|th').replace(/\s+/g, ' ');

function tableOf(html: string) {
  const [caption = '', ...rows] = html.split(/<tr(?:\s[^<>]*)?>/i);
  const cells = rows.map((row) => {
    const parts = row.split(/<t[dh](?:\s[^<>]*)?>/i).slice(1);
    return parts.map((cell) => withoutTableTags(cell).replaceAll('|', '\\|'));
  });
  const columns = Math.max(1, ...cells.map(({ length }) => length));
  const [head = '', ...others] = cells.map((row) => `|${row.join('|')}|`);
  return [withoutTableTags(caption), '', head, head && `|${'-|'.repeat(columns)}`, ...others].join('\n');
}

/** Parses the markdown to which an HTML element was converted. */
function parseConverted(state: StateBlock, markdown: string, line: number) {
  const first = state.tokens.length;
  const { line: end } = state;
  if (markdown) state.md.block.parse(markdown, state.md, state.env, state.tokens);
  for (const token of state.tokens.slice(first)) if (token.map) token.map = [line, end];
}
