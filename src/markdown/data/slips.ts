import type { StateBlock, StateCore, StateInline } from 'markdown-it';
import { changeProse } from './fencedCode';

/* Small slips of those who write markdown by heart. Each correction keeps the lines where they are. */

const HEADING_WITHOUT_BLANK = /^( {0,3}#{2,6})(?=[\p{L}\p{N}*])/gmu;
const ADDRESS_WITH_BLANKS = /(\]\(https?:\/\/[^\s()]*)((?: [^\s()"']+)+)(?=\))/g;
const HTML_ITEM = /<(\/?)([uo]l)\b[^<>]*>|^[ \t]*<li>(.*?)(?:<\/li>)?[ \t]*$/gim;
const SHORT_INDENT = /^ ?\d{1,9}[.)] [^\n]*\n(?:[ \t]*\n)* {2,3}[-*+] /m;

export function mendSlips(state: StateCore) {
  const { src } = state;
  if (!/^ {0,3}##|^[ \t]*<li>|\]\(http|^ {2,3}[-*+] /m.test(src)) return;
  const mended = changeProse(src, (prose) =>
    markHtmlItems(prose)
      .replace(HEADING_WITHOUT_BLANK, '$1 ')
      .replace(ADDRESS_WITH_BLANKS, (_, start, rest) => start + rest.replaceAll(' ', '%20')),
  );
  const hasIndentedCode = /^ {2,}(?:```|~~~)/m.test(mended);
  state.src = SHORT_INDENT.test(mended) && !hasIndentedCode ? indentSubItems(mended) : mended;
}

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

/** The sentence right below a table is none of its rows. */
export function endTable(state: StateBlock, line: number, _end: number, silent: boolean) {
  const isInTable = silent && (state.parentType as string) === 'table';
  return isInTable && !state.src.slice(state.bMarks[line], state.eMarks[line]).includes('|');
}

/** In "2*3*4" and "2**3" they are signs of arithmetic. */
const ARITHMETIC = /(?<=\d)\*{1,2}(?=\d)|(?<=\))\*(?=\()|(?<=\d)\*(?=[(a-z])/iy;

export function readTimes(state: StateInline, silent: boolean) {
  ARITHMETIC.lastIndex = state.pos;
  const [stars] = ARITHMETIC.exec(state.src) ?? [];
  if (!stars) return false;
  if (!silent) state.pending += stars;
  state.pos += stars.length;
  return true;
}
