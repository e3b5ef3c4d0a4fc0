import type { StateBlock, StateInline } from 'markdown-it';

/*
 * HTML is text here, but for what models write in the midst of markdown: "H<sub>2</sub>O", a line break, a block to
 * unfold. Attributes never count, and a name in angle brackets, such as <YOUR_API_KEY>, is no tag.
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
  `<(?:br|sub|sup|img|${Object.keys(marks).join('|')}|${LAYOUT})(?:\\s[^<>]*)?/?>`,
  'iy',
);
const LAYOUT_TAG = `</?(?:${LAYOUT})(?:\\s[^<>]*)?>`;
const LAYOUT_AT_EDGE = new RegExp(
  `(?<=^|\\n)${LAYOUT_TAG}|</?(?:details|summary)>|${LAYOUT_TAG}(?=\\n|$)`,
  'iy',
);

/** One of which only a part has come. */
export const HALF_TAG = new RegExp(
  `</?[a-z]{0,7}\\d?/?$|<(?:br|su[bp]|img|h\\d|table|${Object.keys(marks).join('|')}|${LAYOUT})\\s[^<>]*$|<!-{0,2}$`,
  'i',
);

/** Further away there is no end to look for. */
const LONGEST_ELEMENT = 2000;

export function readTag(state: StateInline, silent: boolean) {
  const { src, pos: start, posMax } = state;
  if (src[start] !== '<') return false;
  TAG.lastIndex = start;
  const tag = TAG.exec(src)?.[0] ?? '';
  const name = /\w+/.exec(tag)?.[0].toLowerCase() ?? '';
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
  if (!silent && !isHeldBack) readElement(state, name, inside, end);
  state.pos = isClosed ? end + `</${name}>`.length : end;
  state.posMax = posMax;
  return true;
}

function readElement(state: StateInline, name: string, start: number, end: number) {
  const raised = /^su[bp]$/.test(name) ? setApart(state.src.slice(start, end), name === 'sup') : null;
  if (raised !== null) {
    state.push('text', '', 0).content = raised;
    return;
  }
  const mark = Object.hasOwn(marks, name) ? marks[name] : undefined;
  if (mark) state.push(`${mark}_open`, mark, 1);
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

const LAYOUT_LINE = new RegExp(`^(?:\\s*${LAYOUT_TAG})+\\s*$`, 'i');
const HEADING = /^<h([1-6])(?:\s[^<>]*)?>(.*?)(?:<\/h\1>)?\s*$/i;

/** Lines of nothing but tags, comments, and headings and tables written as HTML. */
export function readTagLine(state: StateBlock, startLine: number, endLine: number, silent: boolean) {
  const lineAt = (line: number) =>
    state.src.slice((state.bMarks[line] ?? 0) + (state.tShift[line] ?? 0), state.eMarks[line]);
  const line = lineAt(startLine);
  if (line[0] !== '<' || (state.sCount[startLine] ?? 0) - state.blkIndent >= 4) return false;

  const [, level, title = ''] = HEADING.exec(line) ?? [];
  const end = line.startsWith('<!--') ? '-->' : /^<table[\s>]/i.test(line) ? '</table>' : '';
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
  } else if (end === '</table>') {
    readTable(state, state.getLines(startLine, state.line, 0, false), startLine);
  }
  return true;
}

function readTable(state: StateBlock, html: string, line: number) {
  const rows = [...html.matchAll(/<tr[^>]*>([\s\S]*?)<\/tr>/gi)].map(([, row = '']) => {
    const cells = [...row.matchAll(/<t[hd][^>]*>([\s\S]*?)<\/t[hd]>/gi)];
    return `|${cells.map(([, cell = '']) => cell.replace(/\s+/g, ' ').replaceAll('|', '\\|').trim()).join('|')}|`;
  });
  const columns = Math.max(1, ...rows.map((row) => row.replaceAll('\\|', '').split('|').length - 2));
  const [head = '', ...others] = rows;
  if (!head) return;
  const first = state.tokens.length;
  state.md.block.parse(
    [head, `|${'-|'.repeat(columns)}`, ...others].join('\n'),
    state.md,
    state.env,
    state.tokens,
  );
  for (const token of state.tokens.slice(first)) if (token.map) token.map = [line, state.line];
}
