import MarkdownIt, { type StateBlock, type StateInline } from 'markdown-it';
import cjkFriendly from 'markdown-it-cjk-friendly';
import { hidePipesInCode, showPipesInCode } from './codePipes';
import {
  completeTables,
  endItem,
  endTable,
  endTextAtBullet,
  fixMistakes,
  readLiteralCharacters,
  separateRules,
} from './fixMistakes';
import { readTag, readTagLine } from './htmlTags';
import { pairLooseBold, splitStars } from './looseBold';
import { closeOpenMarks, completeLastText } from './unfinishedEnd';

/** The maximum nesting of quotations. Each list counts as two levels. */
const MAX_DEPTH = 10;

/**
 * Parses CommonMark with tables, strikethrough, plain links, footnotes and a few HTML tags. All other HTML is shown as
 * text. The parser drops what is nested beyond `maxNesting`, which `showDeepNestingAsText` prevents.
 */
export const markdownParser = new MarkdownIt({ linkify: true, maxNesting: 2 * MAX_DEPTH }).use(cjkFriendly);

// Only addresses with a scheme, such as "https:", become links. Otherwise "README.md" would be one.
markdownParser.linkify.set({ fuzzyLink: false, fuzzyEmail: false });

/** Matches the beginning of an address that continues with a word, as in "https://www.gov.kr에서". */
const HOST_BEFORE_WORD = /^\/\/[\w.-]+\.[a-z]{2,}(?=\P{ASCII}+$)/iu;
for (const schema of ['http:', 'https:'])
  markdownParser.linkify.add(schema, {
    validate(text, start, { re }) {
      const address = re.get_http_validator();
      address.lastIndex = start;
      const [found = ''] = address.exec(text) ?? [];
      return (HOST_BEFORE_WORD.exec(found)?.[0] ?? found).length;
    },
  });

// Rejects links such as "std::string" in "vector<std::string>".
const { validateLink } = markdownParser;
markdownParser.validateLink = (address) => !/^\w+::/.test(address) && validateLink(address);

// Adds rules to the parser's own: "before the parser's rule `table`, run `too_deep`". `alt` lists the blocks that end
// where the rule applies. The rules for "blockquote" also end a table.
markdownParser.block.ruler.before('table', 'too_deep', showDeepNestingAsText);
markdownParser.block.ruler.before('table', 'too_many_cells', showHugeTableAsText);
markdownParser.block.ruler.before('reference', 'footnote', readFootnote, { alt: ['paragraph', 'reference'] });
markdownParser.block.ruler.before('table', 'end_table', endTable, { alt: ['blockquote'] });
markdownParser.block.ruler.before('table', 'end_item', endItem, { alt: ['paragraph'] });
markdownParser.block.ruler.before('lheading', 'end_text', endTextAtBullet);
markdownParser.block.ruler.before('reference', 'tag_line', readTagLine, {
  alt: ['paragraph', 'reference', 'blockquote', 'list'],
});
markdownParser.inline.ruler.before('link', 'footnote_mark', readFootnoteMark);
markdownParser.inline.ruler.after('link', 'pending_link', readPendingLink);
markdownParser.inline.ruler.before('escape', 'literal_characters', readLiteralCharacters);
markdownParser.inline.ruler.before('emphasis', 'split_stars', splitStars);
markdownParser.inline.ruler.before('autolink', 'tag', readTag);
markdownParser.core.ruler.after('normalize', 'fix_mistakes', fixMistakes);
markdownParser.core.ruler.after('fix_mistakes', 'hide_pipes', hidePipesInCode);
markdownParser.core.ruler.after('hide_pipes', 'complete_tables', completeTables);
markdownParser.core.ruler.push('show_pipes', showPipesInCode);
markdownParser.core.ruler.after('block', 'separate_rules', separateRules);
markdownParser.core.ruler.before('inline', 'last_text', completeLastText);
markdownParser.inline.ruler2.after('balance_pairs', 'loose_bold', pairLooseBold);
markdownParser.inline.ruler2.after('loose_bold', 'open_marks', closeOpenMarks);

function showDeepNestingAsText(state: StateBlock, startLine: number, endLine: number) {
  return state.level >= MAX_DEPTH && addAsText(state, startLine, blockEnd(state, startLine, endLine));
}

/**
 * The parser fills up short rows, so 6 kB of text can produce 100,000 cells. `cellsLeft` is the limit for all tables of
 * a text together.
 */
function showHugeTableAsText(state: StateBlock, startLine: number, endLine: number) {
  const { cellsLeft } = state.env;
  if (typeof cellsLeft !== 'number' || startLine + 1 >= endLine) return false;
  const secondLine = state.getLines(startLine + 1, startLine + 2, state.blkIndent, false);
  const isTable = /^[\s|:-]+$/.test(secondLine) && /[|:]/.test(secondLine);
  const columns = isTable ? secondLine.match(/-+/g)?.length : 0;
  if (!columns) return false;

  const end = blockEnd(state, startLine, endLine);
  const cells = columns * (end - startLine - 1);
  if (cells > cellsLeft) return addAsText(state, startLine, end);
  state.env.cellsLeft = cellsLeft - cells;
  return false;
}

function blockEnd(state: StateBlock, startLine: number, endLine: number) {
  let line = startLine + 1;
  while (line < endLine && !state.isEmpty(line) && (state.sCount[line] ?? 0) >= state.blkIndent) line++;
  return line;
}

function addAsText(state: StateBlock, startLine: number, line: number) {
  state.line = line;
  state.push('paragraph_open', 'p', 1).map = [startLine, line];
  const text = state.push('inline', '', 0);
  const written = state.getLines(startLine, line, state.blkIndent, false);
  text.content = written.replace(/^(?:\s|>|[-*+] )+/gm, '').trim();
  text.map = [startLine, line];
  text.children = [];
  state.push('paragraph_close', 'p', -1);
  return true;
}

/** Reads a footnote such as "[^1]: The note", which can continue on indented lines. */
function readFootnote(state: StateBlock, startLine: number, endLine: number, silent: boolean) {
  const lineStart = state.bMarks[startLine] ?? 0;
  const indent = state.tShift[startLine] ?? 0;
  const columns = state.sCount[startLine] ?? 0;
  // Four spaces of indentation make a line code.
  if (columns - state.blkIndent >= 4) return false;

  const line = state.src.slice(lineStart + indent, state.eMarks[startLine]);
  const [head, label] = /^\[\^([^\s\]]+)\]:[ \t]*/.exec(line) ?? [];
  if (!head || !label) return false;
  if (silent) return true;

  // For a moment, the line seems to begin after "[^1]: ", in a block with four more spaces of indentation.
  const { parentType } = state;
  const note = state.push('footnote_open', '', 1);
  note.info = label;
  note.map = [startLine, startLine];
  state.blkIndent += 4;
  state.bMarks[startLine] = lineStart + indent + head.length;
  state.tShift[startLine] = 0;
  state.sCount[startLine] = state.blkIndent;

  state.md.block.tokenize(state, startLine, endLine);

  state.parentType = parentType;
  state.blkIndent -= 4;
  state.bMarks[startLine] = lineStart;
  state.tShift[startLine] = indent;
  state.sCount[startLine] = columns;
  note.map[1] = state.line;
  state.push('footnote_close', '', -1);
  return true;
}

/** Matches a link whose address is defined elsewhere, such as "[the docs][1]", but not "list[i][j]". */
export const PENDING_LINK = /(?<![\w)\]])\[(?=[^[\]]*\p{L}{2})([^[\]\n]{2,200})\]\[(?:\d+|[a-z][\w-]*)\]/u;
const pendingLinkHere = new RegExp(PENDING_LINK.source, 'uy');

/** While a reply is being written, a link whose address hasn't arrived yet is shown as text. */
function readPendingLink(state: StateInline, silent: boolean) {
  if (!state.env.awaitsAddresses || state.src[state.pos] !== '[') return false;
  pendingLinkHere.lastIndex = state.pos;
  const [link, words = ''] = pendingLinkHere.exec(state.src) ?? [];
  const { pos: start, posMax } = state;
  if (!link || start + link.length > posMax) return false;
  if (!silent) {
    state.pos = start + 1;
    state.posMax = state.pos + words.length;
    state.md.inline.tokenize(state);
    state.posMax = posMax;
  }
  state.pos = start + link.length;
  return true;
}

const footnoteMark = /\[\^([^\s\]]+)\](?!\()/y;

function readFootnoteMark(state: StateInline, silent: boolean) {
  footnoteMark.lastIndex = state.pos;
  const [mark, label] = footnoteMark.exec(state.src) ?? [];
  if (!mark || !label) return false;
  // Separates two footnote marks by a thin space, or "²³" would look like footnote 23.
  if (!silent && !state.pending && state.tokens.at(-1)?.type === 'footnote_mark') state.pending = '\u202f';
  if (!silent) state.push('footnote_mark', '', 0).content = label;
  state.pos += mark.length;
  return true;
}
