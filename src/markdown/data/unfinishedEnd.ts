import type { StateCore, StateInline } from 'markdown-it';
import { findFencedCode } from './fencedCode';
import { INCOMPLETE_TAG } from './htmlTags';
import { STAR } from './looseBold';

/**
 * Completes the end of a reply that is still being written, or broke off: "some **bo" is shown as "some" and a bold
 * "bo".
 */

/** Matches the marks of quotations and list items at the beginning of a line. */
const containers = /^(?:[ \t]*(?:>|(?:[-*+]|\d{1,9}[.)])(?=[ \t])))*[ \t]*/;

/** Matches a line that can still become something else, such as a list item, a table or a link address. */
const unclearLine =
  /^(?:[-*+_=~`#|:\s]*|\d{1,9}[.)]?|`{3,}[^`]*|~{3,}.*|\[(?!\^)[^\]]*\]:.*|\[\^[^\]]*\]?:?)$/;

/** Matches a text that ends within a table whose rows don't begin with "|". */
const IN_BARE_TABLE = /(?:^|\n)[ \t]*:?-+:?[ \t]*\|[-:| \t]*\n(?:[^\n|]+\|[^\n]*\n)*$/;

/** Completes the head of a table, and removes any other last line whose kind isn't clear yet. */
export function completeLastLine(text: string) {
  const lineStart = text.lastIndexOf('\n') + 1;
  const before = text.slice(0, lineStart);
  const line = text.slice(lineStart);
  // The first "|" of another table row may still arrive.
  if (!line.includes('|') && IN_BARE_TABLE.test(before.slice(-3000))) return before;
  if (endsInFence(before)) return /^[ \t>]*(?:`+|~+)$/.test(line) ? before : text;
  return completeTableHead(unclearLine.test(line.replace(containers, '')) ? before : text);
}

export const endsInFence = (text: string) => findFencedCode(text).at(-1)?.isOpen === true;

const tableRow = /^([ \t>]*)\|(?=.*[^\s|])(.{1,2000})$/;

/** Adds the line that the parser needs below the first row of a table. */
function completeTableHead(text: string) {
  const [line = '', lineBefore = ''] = text.trimEnd().split('\n').slice(-2).reverse();
  const [, indent = '', cells] = tableRow.exec(line) ?? [];
  if (!cells || tableRow.test(lineBefore) || /\n[ \t]*\n$/.test(text)) return text;
  const columns = cells.replace(/\\\||\|\s*$/g, '').split('|').length;
  return `${text.trimEnd()}\n${indent}${'|-'.repeat(columns)}|`;
}

/** Runs before the parser reads the marks in the text. */
export function completeLastText({ env, src, tokens }: StateCore) {
  // After an empty line, the last text is complete.
  if (env.isStreaming && /\n[ \t]*\n[ \t]*$/.test(src)) return;
  const last = tokens.findLast(({ type, content, nesting }) => {
    // The last text may be followed by closing tokens and empty cells that the parser has added.
    return nesting >= 0 && type !== 'td_open' && (type !== 'inline' || content);
  });
  if (last?.type !== 'inline') return;
  if (!env.isStreaming) {
    last.content = completeBrokenOff(last.content);
    // A reply without punctuation at its end may have broken off. `closeOpenMarks` recognises its last text by this.
    if (!/[.!?…:।。！？]\s*$/.test(last.content)) env.lastText = last.content;
    return;
  }
  last.content = completeText(last.content);
  // Other rules of the parser recognise the unfinished text by this.
  env.unfinishedText = last.content;
}

const completeCode = /(?<!`)(`+)(?!`)[\s\S]{0,2000}?(?<!`)\1(?!`)/g;
/** Matches "](https://exam" at the end of "[docs](https://exam". */
const incompleteAddress =
  /\]\((?:https?:[^()\n]*|[^\s()]*(?:\([^\s()]*(?:\)[^\s()]*)?){0,20}(?:\s+["'][^"']*["']?)?)$/;
/** Matches "[docs", "[docs]" or "![Map" at the end of a text. */
const lastLabel = /(?<!\\)(!?)\[([^[\]]*)(\]?)$/;

/**
 * For a finished reply that broke off within a link or code: "Run `npm i" → "Run `npm i`". If punctuation ends the
 * text, its "`" stays as it is.
 */
function completeBrokenOff(text: string) {
  const whole = text.replace(/\[([^[\]]+)\]\(https?:[^()\s]*$/, '$1');
  return /(?:^|[\s(])`[^\s`](?:[^`]*[^`\s.!?:)])?$/.test(whole.replace(completeCode, ''))
    ? `${whole}\``
    : whole;
}

/**
 * Whether a label could be a citation, a footnote mark, a checkbox or a note such as "[!TIP]", which are hidden until
 * they are complete.
 */
const needsCompletion = (label: string) => /^(?:[\d,\s]*|[\^!].*|cite.*|x)$/i.test(label);

/** Completes or removes the last mark of an unfinished reply: "Run `npm" → "Run `npm`", "some **" → "some " */
export function completeText(text: string) {
  // Closes open inline code, or removes its mark if there is no code yet.
  const [openCode] = /`+/.exec(text.replace(completeCode, '')) ?? [];
  if (openCode) {
    const beginning = text.replace(/`+$/, '');
    if (beginning.replace(completeCode, '').includes(openCode)) return beginning + openCode;
    text = beginning;
  }
  return (
    text
      // Corrects bold text that begins with a space, as in "** Note".
      .replace(/(?<=^|\n)\*\* +(?=[^*\n]+\**$)/, '**')
      // "[docs](https://ex" → "[docs]", of which the next steps leave only "docs".
      .replace(incompleteAddress, ']')
      // Removes the "<" of an unfinished link such as "<https://exam".
      .replace(/<(?=(?:https?:|[\w.+-]+@)[^\s<>]*$)/, '')
      // Removes the unfinished label of a link address, as in "[docs][1".
      .replace(/(?<=\])\[[^[\]]{0,80}$/, '')
      .replace(lastLabel, (whole, image, label, end, at, all) => {
        if (image) return '';
        // The end of a complete link, such as "[docs][1]".
        if (end && all[at - 1] === ']') return whole;
        if (needsCompletion(label)) return end ? whole : '';
        // A placeholder on a line of its own, such as "[Your Name]", keeps its brackets. A link, whose address is still
        // in `text`, doesn't.
        if (all[at - 1] === '\n' && !incompleteAddress.test(text)) return whole;
        return label;
      })
      .replace(INCOMPLETE_TAG, '')
      // Removes the beginning of other marks, such as "**", "~~", "!" and "&am".
      .replace(/(?<!\w)__[a-z]{1,8}_*$|(?<!\\)[*_~]+$|(?<=^|\s)!$|\\?&[a-z\d#]{0,8}$|(?<!\\)\\$/i, '')
  );
}

/** Closes bold, italic and struck text at the end, after the parser has paired all other marks. */
export function closeOpenMarks(state: StateInline) {
  const { src, env, delimiters } = state;
  const isUnfinished = src === env.unfinishedText;
  if (!isUnfinished && src !== env.lastText) return;
  // A single star without a partner is probably a note to a table: "*p < 0.05, **p < 0.01".
  if (!isUnfinished && delimiters.some(({ open, end, length }) => open && end < 0 && length !== 2)) return;
  for (const opener of [...delimiters].reverse()) {
    const isOpen = opener.open && opener.end < 0;
    // Directly after a word, a single star may be a multiplication sign.
    const isWithinWord = opener.close && /[\w)]$/.test(state.tokens[opener.token - 1]?.content ?? '');
    if (!isOpen || (isWithinWord && opener.length === 1)) continue;
    // In a finished reply, only bold text is closed: the reply may have broken off within it.
    if (!isUnfinished && (opener.length !== 2 || opener.close || opener.marker !== STAR)) continue;
    // Adds a closing delimiter, as if the text had its mark.
    state.push('text', '', 0);
    opener.end = delimiters.length;
    const token = state.tokens.length - 1;
    delimiters.push({ marker: opener.marker, length: 0, token, end: -1, open: false, close: true });
  }
}
