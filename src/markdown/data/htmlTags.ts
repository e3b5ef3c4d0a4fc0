import type { StateBlock, StateInline } from 'markdown-it';

/*
 * HTML is text here, but for what models write in the midst of markdown: "H<sub>2</sub>O", a line break, a block to
 * unfold. Of attributes only a link's address counts, and a name in angle brackets, such as <YOUR_API_KEY>, is no tag.
 */

const marks: Record<string, string | undefined> = {
  b: 'strong',
  strong: 'strong',
  i: 'em',
  em: 'em',
  s: 's',
  del: 's',
  u: 'u',
  ins: 'u',
};

/** They say how a text is set, which is left to the app. */
const LAYOUT = 'details|summary|div|center|p|section|span|font|kbd|mark|small|big';

const TAG = new RegExp(
  `<(?:br|sub|sup|img|a|code|${Object.keys(marks).join('|')}|${LAYOUT})(?:\\s[^<>]*)?/?>`,
  'iy',
);
const LAYOUT_TAG = `</?(?:${LAYOUT})(?:\\s[^<>]*)?>`;
const LAYOUT_AT_EDGE = new RegExp(
  `(?<=^|\\n)${LAYOUT_TAG}|</?(?:details|summary)>|${LAYOUT_TAG}(?=\\n|$)`,
  'iy',
);

/** One of which only a part has come. */
export const HALF_TAG = new RegExp(
  `</?[a-z]{0,7}\\d?/?$|<(?:br|su[bp]|img|h\\d|table|[uo]l|a|code|${Object.keys(marks).join('|')}|${LAYOUT})\\s[^<>]*$|<!-{0,2}$`,
  'i',
);

/** Further away there is no end to look for. */
const LONGEST_ELEMENT = 2000;

const nameOf = (tag: string) => /\w+/.exec(tag)?.[0].toLowerCase() ?? '';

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
  const closing =
    name &&
    src
      .slice(inside, inside + LONGEST_ELEMENT)
      .toLowerCase()
      .indexOf(`</${name}>`);
  const isClosed = closing !== '' && closing >= 0 && inside + closing <= posMax;
  const isGrowing = src === state.env.openText;
  if (!name || (!isClosed && !isGrowing) || name === 'img') {
    LAYOUT_AT_EDGE.lastIndex = start;
    const dropped = name === 'img' ? tag : LAYOUT_AT_EDGE.exec(src)?.[0];
    if (!dropped) return false;
    state.pos += dropped.length;
    return true;
  }

  const end = isClosed ? inside + Number(closing) : posMax;
  // Only the whole of "<sup>1.5</sup>" tells how it can be written.
  const isHeldBack = !isClosed && /^su[bp]$/.test(name);
  if (!silent && !isHeldBack) readElement(state, tag, inside, end);
  state.pos = isClosed ? end + `</${name}>`.length : end;
  state.posMax = posMax;
  return true;
}

function readElement(state: StateInline, tag: string, start: number, end: number) {
  const name = nameOf(tag);
  const raised = /^su[bp]$/.test(name) ? setApart(state.src.slice(start, end), name === 'sup') : null;
  if (raised !== null) {
    state.push('text', '', 0).content = raised;
    return;
  }
  if (name === 'code') {
    state.push('code_inline', 'code', 0).content = state.src.slice(start, end);
    return;
  }
  const address = name === 'a' ? /\shref\s*=\s*["']?([^"'\s>]+)/i.exec(tag)?.[1] : undefined;
  const isLink = address !== undefined && start < end && state.md.validateLink(address);
  const mark = isLink ? 'link' : Object.hasOwn(marks, name) ? marks[name] : undefined;
  if (mark) state.push(`${mark}_open`, mark, 1).attrs = isLink ? [['href', address]] : null;
  state.pos = start;
  state.posMax = end;
  state.md.inline.tokenize(state);
  if (mark) state.push(`${mark}_close`, mark, -1);
}

const PLAIN = '0123456789+-=()abcdefghijklmnoprstuvwxyz−';
const RAISED = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ⁻';
const LOWERED = '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₐ   ₑ  ₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥ ₓ  ₋';

/** Raised and lowered letters are what phones and browsers share. "x<sup>1.5</sup>", which has none, is x^1.5. */
function setApart(text: string, isUp: boolean): string | null {
  if (!/^[\p{L}\p{N}+\-−=().,/ ]+$/u.test(text)) return null;
  const letters = [...text].map(
    (letter) => [...(isUp ? RAISED : LOWERED)][[...PLAIN].indexOf(letter)] ?? ' ',
  );
  if (!letters.includes(' ')) return letters.join('');
  return `${isUp ? '^' : '_'}${/^[\p{L}\p{N}.]+$/u.test(text) ? text : `(${text})`}`;
}

const LAYOUT_LINE = new RegExp(`^(?:\\s*(?:${LAYOUT_TAG}|</?[uo]l>))+\\s*$`, 'i');
const HEADING = /^<h([1-6])(?:\s[^<>]*)?>(.*?)(?:<\/h\1>)?\s*$/i;

/** Lines of nothing but tags, comments, and headings and tables written as HTML. */
export function readTagLine(state: StateBlock, startLine: number, endLine: number, silent: boolean) {
  const lineAt = (line: number) =>
    state.src.slice((state.bMarks[line] ?? 0) + (state.tShift[line] ?? 0), state.eMarks[line]);
  const line = lineAt(startLine);
  if (line[0] !== '<' || (state.sCount[startLine] ?? 0) - state.blkIndent >= 4) return false;

  const [, level, title = ''] = HEADING.exec(line) ?? [];
  const [, structure = ''] = /^<(table)[\s>]/i.exec(line) ?? [];
  const end = line.startsWith('<!--') ? '-->' : structure && `</${structure.toLowerCase()}>`;
  if (!level && !end && !LAYOUT_LINE.test(line)) return false;
  let last = startLine;
  while (end && last < endLine && !lineAt(last).toLowerCase().includes(end)) last++;
  if (last === endLine && !state.env.isOpen) return false;
  if (silent) return true;

  state.line = Math.min(last + 1, endLine);
  if (level) {
    state.push('heading_open', `h${level}`, 1).map = [startLine, state.line];
    const text = state.push('inline', '', 0);
    Object.assign(text, { content: title.trim(), map: [startLine, state.line], children: [] });
    state.push('heading_close', `h${level}`, -1);
  } else if (structure) {
    const html = state.getLines(startLine, state.line, state.blkIndent, false);
    readHtml(state, tableOf(html), startLine);
  }
  return true;
}

/** What stands behind each tag of that kind. */
const partsOf = (html: string, tags: string) =>
  html
    .split(new RegExp(`<(?:${tags})(?:\\s[^<>]*)?>`, 'i'))
    .slice(1)
    .map((part) => part.replace(new RegExp(`</(?:${tags}|table|tbody|thead|tr|[uo]l)>`, 'gi'), ''))
    .map((part) => part.replace(/\s+/g, ' ').trim());

function tableOf(html: string) {
  const rows = html.split(/<tr(?:\s[^<>]*)?>/i).slice(1);
  const cells = rows.map((row) => partsOf(row, 'td|th').map((cell) => cell.replaceAll('|', '\\|')));
  const columns = Math.max(1, ...cells.map(({ length }) => length));
  const [head = '', ...others] = cells.map((row) => `|${row.join('|')}|`);
  return head && [head, `|${'-|'.repeat(columns)}`, ...others].join('\n');
}

/** As if it had been written in markdown. */
function readHtml(state: StateBlock, markdown: string, line: number) {
  const first = state.tokens.length;
  const { line: end } = state;
  if (markdown) state.md.block.parse(markdown, state.md, state.env, state.tokens);
  for (const token of state.tokens.slice(first)) if (token.map) token.map = [line, end];
}
