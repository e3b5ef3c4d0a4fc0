import type { StateBlock, StateCore, StateInline, Token } from 'markdown-it';
import { changeProse } from './fencedCode';
import { indentDrawings } from './indentDrawings';

/** Corrects common mistakes of models in markdown, without adding or removing a line. */

/** Matches the marks of "##Title". */
const HEADING_WITHOUT_SPACE = /^( {0,3}#{2,6})(?=[\p{L}\p{N}*])/gmu;
/** Matches a whole line such as "** Packing list **". */
const BOLD_WITH_SPACES = /^([ \t>]*(?:[-*+] |\d+[.)] )?)\*\* +([^*\n]*[^*\s]) +\*\*(?=:?[ \t]*$)/gm;
/** Matches the address in "[Plan](https://example.org/my plan.pdf)". */
const ADDRESS_WITH_SPACES = /(\]\(https?:\/\/[^\s()]*)((?: [^\s()"']+)+)(?=\))/g;
/** A note such as "> [!WARNING]", as in a README. */
const NOTE_KIND = /^([ \t>]*>[ \t]*)\[!([a-z])([a-z]+)\]/gim;
/** Matches the beginning of a line to sign on, "________", which would otherwise become a rule. */
const SIGNATURE_LINE = /^([ \t>]*)(?=_{8}[_ \t]*$)/gm;
/** Matches the parts of TeX lists. Its groups: "begin" or "end", and "itemize" for a bulleted list. */
const TEX_LIST = /^[ \t]*\\(?:(begin|end)\{(?:(itemize)|enumerate)\}(?:\[[^\]\n]*\])?[ \t]*$|item\b[ \t]*)/gm;
/** Matches "<ul>", "</ul>" and lines such as "<li>Milk</li>". Its groups: "/", "ul" or "ol", and "Milk". */
const HTML_ITEM = /<(\/?)([uo]l)\b[^<>]*>|^[ \t]*<li>(.*?)(?:<\/li>)?[ \t]*$/gim;
/** Matches a numbered item above a bullet or a "1." that is indented by only two or three spaces. */
const SHORT_INDENT = /^ ?\d{1,9}[.)] [^\n]*\n(?:[ \t]*\n)* {2,3}(?:[-*+]|1[.)]) /m;
/**
 * Matches what is before the ">" of ">140: high" and "- > 500 users", which would otherwise become quotations without
 * their ">". At the beginning of a line, "> 5" with a space is a quotation, and so is ">5" below a line such as ">Hi".
 */
const BEFORE_COMPARISON =
  /^(?:[ \t]*(?:[-*+]|\d{1,9}[.)])[ \t]+(?=> ?=? ?\p{Sc}?\d)|(?<!^ {0,3}>(?!=?\p{Sc}?\d).*\n) {0,3}(?=>=?\p{Sc}?\d))/gmu;
/**
 * Matches what is before "[Ann]: Hello!". If a single word follows the label, markdown would take it for the address of
 * links, and hide the line.
 */
const LABELLED_WORD =
  /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)*(?=\[(?!\^)[^[\]\n]+\]:[ \t]*\n?[ \t]*(?=\S)(?![a-z][\w+.-]*:\S|[/#<]|\S*\.[a-z]{2}))/gim;
/** Matches the "--" above a signature, which would otherwise make "Best regards," a heading. */
const SIGNATURE_DASHES = /^ {0,3}(?=--[ \t]*$)/gm;

/** A quick check that has to match all mistakes that `fixMistakes` corrects. */
const MAY_HAVE_MISTAKES =
  /^ {0,3}##|^[ \t]*<li>|\](?:\(http|:)|^ {2,3}(?:[-*+]|1[.)]) |> *\[!|\*\* |[├└┌╔\\]|\+--|\+==|_{8}|^[-*+\d.) \t]*>|^ {0,3}--[ \t]*$/m;

export function fixMistakes(state: StateCore) {
  if (!MAY_HAVE_MISTAKES.test(state.src)) return;
  const fixed = changeProse(state.src, (prose) =>
    indentDrawings(markHtmlItems(withHtmlLists(prose)))
      .replace(HEADING_WITHOUT_SPACE, '$1 ')
      .replace(BOLD_WITH_SPACES, '$1**$2**')
      .replace(SIGNATURE_LINE, '$1\\')
      .replace(LABELLED_WORD, '$&\\')
      .replace(
        NOTE_KIND,
        (_, quote, first, rest) => `${quote}**${first.toUpperCase()}${rest.toLowerCase()}**`,
      )
      .replace(ADDRESS_WITH_SPACES, (_, start, rest) => start + rest.replaceAll(' ', '%20')),
  );
  state.src = fixLineStarts(fixed);
}

/**
 * Keeps the ">" of comparisons and the "--" above signatures, and moves items that aren't indented far enough into the
 * numbered item above them. The document editor uses this too, or the first edit would remove the signs and move the
 * items out.
 */
export function fixLineStarts(text: string) {
  const hasIndentedCode = /^ {2,}(?:```|~~~)/m.test(text);
  const fixed = />|--[ \t]*$/m.test(text)
    ? changeProse(text, (prose) => prose.replace(BEFORE_COMPARISON, '$&\\').replace(SIGNATURE_DASHES, '$&\\'))
    : text;
  return SHORT_INDENT.test(fixed) && !hasIndentedCode ? changeProse(fixed, indentSubItems) : fixed;
}

const withHtmlLists = (prose: string) =>
  prose.replace(TEX_LIST, (_, edge, isBulleted) =>
    edge ? `<${edge === 'end' ? '/' : ''}${isBulleted ? 'ul' : 'ol'}>` : '<li>',
  );

/** Turns "<li>Milk</li>" into "- Milk", or into "1. Milk" within "<ol>". */
function markHtmlItems(prose: string) {
  const marks: string[] = [];
  return prose.replace(HTML_ITEM, (tag, end, list, item) => {
    if (end) marks.pop();
    else if (list) marks.push(/^o/i.test(list) ? '1.' : '-');
    return list ? tag : `${'   '.repeat(Math.max(0, marks.length - 1))}${marks.at(-1) ?? '-'} ${item}`;
  });
}

/** In "1. Pack", the text begins in the fourth column. "  - Passport" below it is indented less, but belongs to it. */
function indentSubItems(text: string) {
  let textStart = 0;
  let missingSpaces = 0;
  const lines = text.split('\n').map((line) => {
    const indent = line.search(/\S/);
    if (indent < 0) return line;
    if (indent < 2) {
      textStart = /^ ?\d{1,9}[.)] +/.exec(line)?.[0].length ?? 0;
      missingSpaces = 0;
    } else if (missingSpaces === 0 && indent < textStart && /^ +(?:[-*+]|1[.)]) /.test(line)) {
      missingSpaces = textStart - indent;
    }
    return ' '.repeat(missingSpaces) + line;
  });
  return lines.join('\n');
}

/**
 * "---" below a sentence or several lines is meant as a rule. Markdown would make them a heading, but a heading has only
 * one line, and rarely ends with a full stop.
 */
export function separateRules(state: StateCore) {
  const { tokens, Token } = state;
  const lines = state.src.split('\n');
  const isBelowSentence = ({ content, map }: Token) =>
    /[.!?…।。！？]$/.test(content) && /^[ \t>]*---[ \t]*$/.test(lines[map?.[1] ?? 0] ?? '');
  state.tokens = tokens.flatMap((end, at) => {
    const [start, text] = [tokens[at - 2], tokens[at - 1]];
    if (end.type !== 'heading_close' || end.markup !== '-' || !text) return end;
    if (!text.content.includes('\n') && !isBelowSentence(text)) return end;
    Object.assign(start ?? {}, { type: 'paragraph_open', tag: 'p', map: text.map });
    Object.assign(end, { type: 'paragraph_close', tag: 'p' });
    const rule = new Token('hr', 'hr', 0);
    rule.map = text.map && [text.map[1], text.map[1] + 1];
    return [end, rule];
  });
}

/** Ends a text at an empty bullet below it. Otherwise, the "-" would make the text a heading. */
export function endTextAtBullet(state: StateBlock, start: number, end: number) {
  const isEmptyBullet = (line: number) => {
    const indent = (state.sCount[line] ?? 0) - state.blkIndent;
    const textStart = (state.bMarks[line] ?? 0) + (state.tShift[line] ?? 0);
    return indent >= 0 && indent < 4 && /^-[ \t]*$/.test(state.src.slice(textStart, state.eMarks[line]));
  };
  const { parentType } = state;
  const endsText = state.md.block.ruler.getRules('paragraph');
  let line = start + 1;
  state.parentType = 'paragraph';
  while (line < end && !state.isEmpty(line) && !isEmptyBullet(line)) {
    if (endsText.some((rule) => rule(state, line, end, true))) break;
    line++;
  }
  state.parentType = parentType;
  if (line >= end || !isEmptyBullet(line)) return false;
  state.md.block.tokenize(state, start, line);
  return true;
}

/** Ends a table at a line without "|". `silent` is set when the parser asks whether a line ends the block above it. */
export function endTable(state: StateBlock, line: number, _end: number, silent: boolean) {
  const isInTable = silent && (state.parentType as string) === 'table';
  return isInTable && !state.src.slice(state.bMarks[line], state.eMarks[line]).includes('|');
}

/**
 * Ends a list at a table directly below its last item, and a bulleted one also at a line such as "**Cons**", unless the
 * line is indented.
 */
export function endItem(state: StateBlock, line: number, _end: number, silent: boolean) {
  const indent = state.sCount[line] ?? 0;
  // The parser gives the lines of a quotation that lack their ">" a negative indentation.
  const isInItem = indent < 0 || indent >= state.blkIndent;
  if (!silent || isInItem) return false;
  const [text = '', next = ''] = [line, line + 1].map((at) =>
    state.src.slice(state.bMarks[at], state.eMarks[at]),
  );
  if (text.includes('|') && next.includes('|') && RULE.test(next)) return true;
  if (!/^\s*\*\*[^\s*]/.test(text)) return false;
  // A numbered list doesn't end here, because its next items would begin a new list.
  const list = state.tokens.findLast(({ type, level }) => level === 0 && type.endsWith('list_open'));
  return list?.type === 'bullet_list_open';
}

/** Matches characters that look like markdown, but are meant as written: only the "*" in "2*3". */
const LITERAL_CHARACTERS = new RegExp(
  [
    // "2*3" and "2**3", "x**2", "a*b", "r*2".
    /(?<=\d)(?<!\*\*[\d.,]{1,12})\*{1,2}(?=\d)|(?<=\b[a-z])\*\*(?=\d+(?:[\s)+/,.;:=-]|\*(?!\*)|$))|(?<=\b[a-z])\*(?=[a-z]\b)|(?<=[\w)])\*(?=\d)/,
    // "(a+b)*(c)", "pi*r", "pi**2" and "2*pi", but not the end of "**Raspberry Pi**".
    /(?<=\))\*(?=\(|[a-z]\b)|(?<=\bpi)(?:\*(?=[\w(])|\*\*(?=\d))|(?<=\d)\*(?=[(a-z])/,
    // "x**y" and "(1+r)**n", but neither "c**a**t" nor "**10**x".
    /(?<=(?:^|[\s(=])(?:[a-z]|\d{1,9})|[-+*/] ?\w{1,9}\))\*\*(?=[a-z]\b(?!\*))/,
    // "count(*)", "*.txt", "src/**/test", and both marks of "**/*.ts".
    /(?<=\()\*(?=\))|(?<!\w)\*(?=\.[a-z])|(?<=\/)\*\*(?=\/)|(?<![^\s/("'])\*\*(?=\/\*)|(?<=(?:^|[\s/("'])\*\*\/)\*(?!\*)/,
    // Names in Python, such as "**kwargs". But "**Args:**" is bold text.
    /\*{1,2}(?=(?:kw)?args\b(?![^*\n]*(?<=[^\s*(,])\*(?!\w)))/,
    /__(?:init|main|name|file|doc|str|repr|len|call|new|enter|exit|iter|next|dict|all|version|pycache|proto)__/,
    // Names in JavaScript, such as "__dirname".
    /__(?=(?:dir|file|type)name\b)/,
    // Lines to fill in: "____" and "__/__/____".
    /_{4,}|(?<![^\s/])_{2,3}(?=\/)|(?<=_\/)_{2,3}(?!\w)/,
    // The arm of "¯\_(ツ)_/¯".
    /(?<=¯)\\_|_(?=\/¯)/,
    // Paths: "C:\Users\<you>\a", "\\server\notes" and "C:\Users\me\.ssh".
    /(?<=\w)\\(?=<[\w -]*(?:>\\|>?$))|(?<![^\s("“])\\\\(?=[\w.-]+(?:\\|$))|\\(?=\.)(?<=(?:\b[a-z]:|%\w{1,40}%|~)(?:\\[\w .-]{1,80}){0,20}\\)/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'iy',
);

export function readLiteralCharacters(state: StateInline, silent: boolean) {
  LITERAL_CHARACTERS.lastIndex = state.pos;
  const [signs] = LITERAL_CHARACTERS.exec(state.src) ?? [];
  // While a reply is being written, "**args" at the beginning of a line is probably incomplete bold text.
  const mayBeginBoldText =
    state.src === state.env.unfinishedText && /^\n?$/.test(state.src[state.pos - 1] ?? '');
  if (!signs || (mayBeginBoldText && signs.startsWith('*'))) return false;
  if (!silent) state.pending += signs;
  state.pos += signs.length;
  return true;
}

/** Matches the line below the first row of a table, such as "|---|:-:|". */
const RULE = /^[ \t>]*\|?[ \t]*:?-+:?[ \t]*(?:\|[ \t]*:?-+:?[ \t]*)*\|?[ \t]*$/;
const cellsIn = (row: string) =>
  row
    .replace(/^[ \t>]*\|?|\|?[ \t]*$/g, '')
    .replaceAll('\\|', '')
    .split('|').length;

/**
 * Adds missing cells to the first row of a table and the line below it. Otherwise, the parser wouldn't recognise the
 * table, or would drop cells.
 */
export function completeTables(state: StateCore) {
  if (!state.src.includes('|')) return;
  state.src = changeProse(state.src, (prose) => {
    const lines = prose.split('\n');
    /** For each line, the largest number of cells from here to the end of the table. */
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
