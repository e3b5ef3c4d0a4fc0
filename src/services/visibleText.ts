/** Of what draws nothing, this much may join letters and emoji: a sign for colour, and one that joins or parts them. */
const JOINER = /^\ufe0f?[\u200c-\u200f]?/;

/**
 * A text that others may have written, as its reader sees it: without letters that draw nothing, though a model reads
 * them, and without the blanks and empty lines by which the rest is pushed out of sight.
 */
export const visibleText = (text: string) =>
  text
    .replace(/\r\n?|[\v\f\u0085\p{Zl}\p{Zp}]/gu, '\n')
    .replace(
      /(?:(?![\n\t])[\p{Default_Ignorable_Code_Point}\p{Cc}])+/gu,
      (run) => JOINER.exec(run)?.[0] ?? '',
    )
    .replace(/[\p{Zs}\u2800\u{1d159}]/gu, ' ')
    // Where there is nothing before it to be joined, one draws a blank more.
    .replace(/(^|[ \t\n])[\ufe0f\u200c-\u200f]+/g, '$1')
    .replace(/[ \t]{20,}/g, ' ')
    .split('\n')
    .filter((line, index, lines) => [line, lines[index - 1], lines[index - 2]].some((near) => near?.trim()))
    .join('\n');
