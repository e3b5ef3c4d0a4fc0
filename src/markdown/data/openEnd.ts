import type { StateCore, StateInline } from 'markdown-it';
import { findFencedCode } from './fencedCode';
import { HALF_TAG } from './htmlTags';
import { STAR } from './looseBold';

/*
 * A reply that is still being written ends anywhere: within a word in bold, a link, the head of a table.
 * What is here makes such an end read as it will look once it's complete, so that no marks flash up and
 * no text is held back for long.
 */

const containers = /^(?:[ \t]*(?:>|(?:[-*+]|\d{1,9}[.)])(?=[ \t])))*[ \t]*/;

/** A line that may still become anything: an item, a heading, a rule, part of a table, code, an address. */
const onlyMarks = /^(?:[-*+_=~`#|:\s]*|\d{1,9}[.)]?|`{3,}[^`]*|~{3,}.*|\[(?!\^)[^\]]*\]:.*|\[\^[^\]]*\]?:?)$/;

/** Of a table whose rows begin without a "|". */
const IN_BARE_TABLE = /(?:^|\n)[ \t]*:?-+:?[ \t]*\|[-:| \t]*\n(?:[^\n|]+\|[^\n]*\n)*$/;

/** The text without a last line of which nobody can tell yet what it will be. */
export function withoutHalfLine(text: string) {
  const lineStart = text.lastIndexOf('\n') + 1;
  const before = text.slice(0, lineStart);
  const line = text.slice(lineStart);
  if (!line.includes('|') && IN_BARE_TABLE.test(before.slice(-3000))) return before;
  if (endsInFence(before)) return /^[ \t>]*(?:`+|~+)$/.test(line) ? before : text;
  return withTable(onlyMarks.test(line.replace(containers, '')) ? before : text);
}

/** The text ends within a block of code. */
export const endsInFence = (text: string) => findFencedCode(text).at(-1)?.isOpen === true;

const row = /^([ \t>]*)\|(?=.*[^\s|])(.{1,2000})$/;

/** The first row of a table only becomes one with the line below it: here it gets that line at once. */
function withTable(text: string) {
  const [line = '', lineBefore = ''] = text.trimEnd().split('\n').slice(-2).reverse();
  const [, indent = '', cells] = row.exec(line) ?? [];
  if (!cells || row.test(lineBefore) || /\n[ \t]*\n$/.test(text)) return text;
  const columns = cells.replace(/\\\||\|\s*$/g, '').split('|').length;
  return `${text.trimEnd()}\n${indent}${'|-'.repeat(columns)}|`;
}

/** Before the parser reads the text of each block: completes the one with which the reply ends. */
export function completeLastText({ env, src, tokens }: StateCore) {
  if (env.isOpen && /\n[ \t]*\n[ \t]*$/.test(src)) return;
  const last = tokens.findLast(({ type, content, nesting }) => {
    // Behind it stand only ends, and the cells with which the parser fills up a row.
    return nesting >= 0 && type !== 'td_open' && (type !== 'inline' || content);
  });
  if (last?.type !== 'inline') return;
  if (!env.isOpen) {
    last.content = completeBrokenOff(last.content);
    if (!/[.!?…:。！？]\s*$/.test(last.content)) env.lastText = last.content;
    return;
  }
  last.content = completeText(last.content);
  env.openText = last.content;
}

const wholeCode = /(?<!`)(`+)(?!`)[\s\S]{0,2000}?(?<!`)\1(?!`)/g;
const halfAddress =
  /\]\((?:https?:[^()\n]*|[^\s()]*(?:\([^\s()]*(?:\)[^\s()]*)?){0,20}(?:\s+["'][^"']*["']?)?)$/;
const lastLabel = /(?<!\\)(!?)\[([^[\]]*)(\]?)$/;

/** A reply may have ended in the midst of a link or of code. */
function completeBrokenOff(text: string) {
  const whole = text.replace(/\[([^[\]]+)\]\(https?:[^()\s]*$/, '$1');
  return /(?:^|[\s(])`[^\s`](?:[^`]*[^`\s.!?:)])?$/.test(whole.replace(wholeCode, '')) ? `${whole}\`` : whole;
}

/** These say nothing before they are whole: a source's number, the mark of a footnote, a box to tick. */
const isMark = (label: string) => /^(?:[\d,\s]*|[\^!].*|cite.*|x)$/i.test(label);

export function completeText(text: string) {
  const [openCode] = /`+/.exec(text.replace(wholeCode, '')) ?? [];
  if (openCode) {
    const begun = text.replace(/`+$/, '');
    if (begun.replace(wholeCode, '').includes(openCode)) return begun + openCode;
    text = begun;
  }
  return (
    text
      .replace(/(?<=^|\n)\*\* +(?=[^*\n]+\**$)/, '**')
      .replace(halfAddress, ']')
      .replace(/<(?=(?:https?:|[\w.+-]+@)[^\s<>]*$)/, '')
      // That of a link whose address stands further down.
      .replace(/(?<=\])\[[^[\]]{0,80}$/, '')
      .replace(lastLabel, (whole, image, label, end, at, all) => {
        if (image) return '';
        if (end && all[at - 1] === ']') return whole;
        if (isMark(label)) return end ? whole : '';
        // "[Your Name]", as at the end of a letter.
        if (all[at - 1] === '\n' && !halfAddress.test(text)) return whole;
        return label;
      })
      .replace(HALF_TAG, '')
      .replace(/(?<!\w)__[a-z]{1,8}_*$|(?<!\\)[*_~]+$|(?<=^|\s)!$|\\?&[a-z\d#]{0,8}$|(?<!\\)\\$/i, '')
  );
}

/** After the parser has paired the marks of bold, italic and struck text: ends what is still open. */
export function closeOpenMarks(state: StateInline) {
  const { src, env, delimiters } = state;
  const isGrowing = src === env.openText;
  if (!isGrowing && src !== env.lastText) return;
  // "*p < 0.05, **p < 0.01" are notes to a table.
  if (!isGrowing && delimiters.some(({ open, end, length }) => open && end < 0 && length !== 2)) return;
  for (const opener of [...delimiters].reverse()) {
    const isOpen = opener.open && opener.end < 0;
    // A lone star within a word may be a sign of multiplication, but not where words have no blanks between them.
    const isWithinWord = opener.close && /[\w)]$/.test(state.tokens[opener.token - 1]?.content ?? '');
    if (!isOpen || (isWithinWord && opener.length === 1)) continue;
    // A reply that breaks off within bold text keeps it.
    if (!isGrowing && (opener.length !== 2 || opener.close || opener.marker !== STAR)) continue;
    state.push('text', '', 0);
    opener.end = delimiters.length;
    const token = state.tokens.length - 1;
    delimiters.push({ marker: opener.marker, length: 0, token, end: -1, open: false, close: true });
  }
}
