import type { StateBlock, StateCore, StateInline } from 'markdown-it';
import { changeProse } from './fencedCode';
import { indentDrawings } from './looseDrawings';

/* Small slips of those who write markdown by heart. Each correction keeps the lines where they are. */

const HEADING_WITHOUT_BLANK = /^( {0,3}#{2,6})(?=[\p{L}\p{N}*])/gmu;
/** A whole line, so that it's none of "2 ** 3 ** 4". */
const BOLD_WITH_BLANKS = /^([ \t>]*(?:[-*+] |\d+[.)] )?)\*\* +([^*\n]*[^*\s]) +\*\*(?=:?[ \t]*$)/gm;
const ADDRESS_WITH_BLANKS = /(\]\(https?:\/\/[^\s()]*)((?: [^\s()"']+)+)(?=\))/g;
/** As in a README. */
const NOTE_KIND = /^([ \t>]*>[ \t]*)\[!([a-z])([a-z]+)\]/gim;
/** To sign on, and no rule. */
const SIGNATURE_LINE = /^([ \t>]*)(?=_{8}[_ \t]*$)/gm;
/** Below a sentence it's meant as a rule, and would make a heading of it. A longer one underlines a heading. */
const RULE_BELOW_SENTENCE = /(?=-)(?<=[.!?…。！？][ \t]*\n[ \t>]*)-{3}(?=[ \t]*(?:\n|$))/g;
/** The lists of TeX, as those of HTML. */
const TEX_LIST = /^[ \t]*\\(?:(begin|end)\{(?:(itemize)|enumerate)\}(?:\[[^\]\n]*\])?[ \t]*$|item\b[ \t]*)/gm;
const HTML_ITEM = /<(\/?)([uo]l)\b[^<>]*>|^[ \t]*<li>(.*?)(?:<\/li>)?[ \t]*$/gim;
const SHORT_INDENT = /^ ?\d{1,9}[.)] [^\n]*\n(?:[ \t]*\n)* {2,3}[-*+] /m;

/** Most texts have no slip, and need no second look. A correction below is only made if its sign stands here too. */
const MAY_HAVE_SLIPS =
  /^ {0,3}##|^[ \t]*<li>|\]\(http|^ {2,3}[-*+] |> *\[!|^[ \t>]*---|\*\* |[├└┌╔\\]|\+--|\+==|_{8}/m;

export function mendSlips(state: StateCore) {
  if (!MAY_HAVE_SLIPS.test(state.src)) return;
  const mended = changeProse(state.src, (prose) =>
    indentDrawings(markHtmlItems(withHtmlLists(prose)))
      .replace(HEADING_WITHOUT_BLANK, '$1 ')
      .replace(BOLD_WITH_BLANKS, '$1**$2**')
      .replace(SIGNATURE_LINE, '$1\\')
      .replace(RULE_BELOW_SENTENCE, '***')
      .replace(
        NOTE_KIND,
        (_, quote, first, rest) => `${quote}**${first.toUpperCase()}${rest.toLowerCase()}**`,
      )
      .replace(ADDRESS_WITH_BLANKS, (_, start, rest) => start + rest.replaceAll(' ', '%20')),
  );
  state.src = mendSubItems(mended);
}

/** The rich editor reads lists by this, too: else the first edit would move a point from below its number. */
export function mendSubItems(text: string) {
  const hasIndentedCode = /^ {2,}(?:```|~~~)/m.test(text);
  return SHORT_INDENT.test(text) && !hasIndentedCode ? changeProse(text, indentSubItems) : text;
}

const withHtmlLists = (prose: string) =>
  prose.replace(TEX_LIST, (_, edge, isBulleted) =>
    edge ? `<${edge === 'end' ? '/' : ''}${isBulleted ? 'ul' : 'ol'}>` : '<li>',
  );

function markHtmlItems(prose: string) {
  const marks: string[] = [];
  return prose.replace(HTML_ITEM, (tag, end, list, item) => {
    if (end) marks.pop();
    else if (list) marks.push(/^o/i.test(list) ? '1.' : '-');
    return list ? tag : `${'   '.repeat(Math.max(0, marks.length - 1))}${marks.at(-1) ?? '-'} ${item}`;
  });
}

/** In "1. Pack" the text begins in the fourth column, and "  - Passport" below it is meant to belong to it. */
function indentSubItems(text: string) {
  let textStart = 0;
  let missing = 0;
  const lines = text.split('\n').map((line) => {
    const indent = line.search(/\S/);
    if (indent < 0) return line;
    if (indent < 2) {
      textStart = /^ ?\d{1,9}[.)] +/.exec(line)?.[0].length ?? 0;
      missing = 0;
    } else if (missing === 0 && indent < textStart && /^ +[-*+] /.test(line)) {
      missing = textStart - indent;
    }
    return ' '.repeat(missing) + line;
  });
  return lines.join('\n');
}

/** A heading has one line: "---" right below several is meant as a rule. */
export function freeRules(state: StateCore) {
  const { tokens, Token } = state;
  state.tokens = tokens.flatMap((end, at) => {
    const [start, text] = [tokens[at - 2], tokens[at - 1]];
    if (end.type !== 'heading_close' || end.markup !== '-' || !text?.content.includes('\n')) return end;
    Object.assign(start ?? {}, { type: 'paragraph_open', tag: 'p' });
    Object.assign(end, { type: 'paragraph_close', tag: 'p' });
    const rule = new Token('hr', 'hr', 0);
    rule.map = text.map && [text.map[1], text.map[1] + 1];
    return [end, rule];
  });
}

/** The sentence right below a table is none of its rows. */
export function endTable(state: StateBlock, line: number, _end: number, silent: boolean) {
  const isInTable = silent && (state.parentType as string) === 'table';
  return isInTable && !state.src.slice(state.bMarks[line], state.eMarks[line]).includes('|');
}

/** "**Cons**" right below the last of the pros begins something new. */
export function endItem(state: StateBlock, line: number, _end: number, silent: boolean) {
  const indent = state.sCount[line] ?? 0;
  if (!silent || indent < 0 || indent >= state.blkIndent) return false;
  if (!/^\s*\*\*[^\s*]/.test(state.src.slice(state.bMarks[line], state.eMarks[line]))) return false;
  // Numbered items would lose their list.
  const list = state.tokens.findLast(({ type, level }) => level === 0 && type.endsWith('list_open'));
  return list?.type === 'bullet_list_open';
}

/** What looks like marks, and is meant as it stands. */
const NO_MARK = new RegExp(
  [
    // Arithmetic: "2*3*4", "2**3", "a*b", "(a+b)*(c)", "2*pi*r".
    /(?<=\d)(?<!\*\*[\d.,]{1,12})\*{1,2}(?=\d)|(?<=\b[a-z])\*\*(?=\d+(?:[\s)+/,.;:=-]|\*(?!\*)|$))|(?<=\b[a-z])\*(?=[a-z]\b)|(?<=[\w)])\*(?=\d)/,
    /(?<=\))\*(?=\(|[a-z]\b)|(?<=\bpi)\*|(?<=\d)\*(?=[(a-z])/,
    // "x**y" and "(1+r)**n", but "c**a**t" and "**10**x".
    /(?<=(?:^|[\s(=])(?:[a-z]|\d{1,9})|[-+*/] ?\w{1,9}\))\*\*(?=[a-z]\b(?!\*))/,
    // "count(*)", "*.txt" and "src/**/*.ts".
    /(?<=\()\*(?=\))|\*(?=\.[a-z])|(?<=\/)\*\*(?=\/)|(?<![^\s/("'])\*\*(?=\/\*)|(?<=(?:^|[\s/("'])\*\*\/)\*(?!\*)/,
    // Names in Python, but "**Args:**" is bold.
    /\*{1,2}(?=(?:kw)?args\b(?![^*\n]*(?<=[^\s*(,])\*(?!\w)))/,
    /__(?:init|main|name|file|doc|str|repr|len|call|new|enter|exit|iter|next|dict|all|version|pycache|proto)__/,
    // And in JavaScript.
    /__(?=(?:dir|file|type)name\b)/,
    // Lines to fill in: "____", "__/__/____".
    /_{4,}|(?<![^\s/])_{2,3}(?=\/)|(?<=_\/)_{2,3}(?!\w)/,
    // The arm of "¯\_(ツ)_/¯".
    /(?<=¯)\\_|_(?=\/¯)/,
    // Paths: "C:\Users\<you>\a", "\\server\notes".
    /(?<=\w)\\(?=<[\w -]*(?:>\\|>?$))|(?<![^\s("“])\\\\(?=[\w.-]+(?:\\|$))/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'iy',
);

export function readNoMark(state: StateInline, silent: boolean) {
  NO_MARK.lastIndex = state.pos;
  const [signs] = NO_MARK.exec(state.src) ?? [];
  // What begins a line with "**args" will most likely be "**args**: all others".
  const isBeginning = state.src === state.env.openText && /^\n?$/.test(state.src[state.pos - 1] ?? '');
  if (!signs || (isBeginning && signs.startsWith('*'))) return false;
  if (!silent) state.pending += signs;
  state.pos += signs.length;
  return true;
}

const RULE = /^[ \t>]*\|?[ \t]*:?-+:?[ \t]*(?:\|[ \t]*:?-+:?[ \t]*)*\|?[ \t]*$/;
const cellsIn = (row: string) =>
  row
    .replace(/^[ \t>]*\|?|\|?[ \t]*$/g, '')
    .replaceAll('\\|', '')
    .split('|').length;

/** A table whose rule, or one of whose rows, has more or fewer cells than its head would be none, or lose some. */
export function evenTables(state: StateCore) {
  if (!state.src.includes('|')) return;
  state.src = changeProse(state.src, (prose) => {
    const lines = prose.split('\n');
    /** The most cells in any row from here to the end of its table. */
    const widest: number[] = [];
    for (const [at, line] of [...lines.entries()].reverse())
      widest[at] = line.includes('|') ? Math.max(cellsIn(line), widest[at + 1] ?? 0) : 0;
    for (const [at, rule] of lines.entries()) {
      const head = lines[at - 1];
      if (!head?.includes('|') || !rule.includes('|') || !RULE.test(rule)) continue;
      const count = Math.max(cellsIn(head), cellsIn(rule), widest[at + 1] ?? 0);
      const widen = (row: string, cell: string) =>
        cellsIn(row) < count ? row.replace(/\|?[ \t]*$/, `|${cell.repeat(count - cellsIn(row))}`) : row;
      lines[at - 1] = widen(head, ' |');
      lines[at] = widen(rule, '-|');
    }
    return lines.join('\n');
  });
}
