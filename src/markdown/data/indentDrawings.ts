/** Matches a paragraph of at least two lines. */
const PARAGRAPH = /(?<=^|\n[ \t]*\n)(?:(?=[^\n]*\S)[^\n]*(?:\n|$)){2,60}/g;

const TREE_OR_BOX = /^(?![\s\S]*(?:\*\*|`))[\s\S]*(?:[├└┌╔][─━═-]|(?:^|\n)[ \t]*\+[-=+]{3,}\+[ \t]*(?:\n|$))/;
const TABLE = /\n[ \t]*\|?[ \t]*:?-+:?[ \t]*\|/;
const ONLY_SIGNS = /^(?!.*(?:[\p{L}\p{N}]{3}|\p{Lo}{2}|\*\*|\$))(?=.*(?:\\|[_|]\/|\/[_|])).*$/su;

/**
 * Indents drawings that are made of characters, such as a tree of folders, by four spaces. In markdown, this makes them
 * code, which keeps them aligned.
 */
export const indentDrawings = (prose: string) =>
  /[├└┌╔\\]|\+--|\+==/.test(prose)
    ? prose.replace(PARAGRAPH, (lines) =>
        !TABLE.test(lines) && (TREE_OR_BOX.test(lines) || ONLY_SIGNS.test(lines))
          ? lines.replace(/^(?=.)/gm, '    ')
          : lines,
      )
    : prose;
