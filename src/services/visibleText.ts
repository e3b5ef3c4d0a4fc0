/**
 * The only invisible characters that stay, as they join letters and emoji: a variation selector, a joiner or direction
 * mark, or one of each.
 */
const ALLOWED_JOINERS = /^\ufe0f?[\u200c-\u200f]?/;

/**
 * Returns a text as its reader sees it: without invisible characters, which an AI model would still read, and without
 * long blanks that push text out of sight.
 */
export const visibleText = (text: string) =>
  text
    .replace(/\r\n?|[\v\f\u0085\p{Zl}\p{Zp}]/gu, '\n')
    .replace(
      /(?:(?![\n\t])[\p{Default_Ignorable_Code_Point}\p{Cc}])+/gu,
      (run) => ALLOWED_JOINERS.exec(run)?.[0] ?? '',
    )
    // The last two are symbols that look like a space.
    .replace(/[\p{Zs}\u2800\u{1d159}]/gu, ' ')
    // At the beginning of a word, these characters have nothing to join.
    .replace(/(^|[ \t\n])[\ufe0f\u200c-\u200f]+/g, '$1')
    .replace(/[ \t]{20,}/g, ' ')
    .split('\n')
    // Keeps at most two empty lines in a row.
    .filter((line, index, lines) => [line, lines[index - 1], lines[index - 2]].some((near) => near?.trim()))
    .join('\n');
