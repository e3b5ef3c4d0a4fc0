/**
 * A text of more than `longest` characters, cut so that it fits with its ending, or after `kept` of them.
 * It counts code points: `slice` would leave half an emoji, which shows as a broken sign.
 */
export function shorten(text: string, longest: number, ending = '…', kept = longest - ending.length) {
  // A character has two units at most, so a long text needn't be read to its end.
  const characters = [...text.slice(0, 2 * longest + 1)];
  return characters.length > longest ? characters.slice(0, kept).join('') + ending : text;
}

/** The bytes that one character takes, for cutting a text to a size in bytes. */
export function utf8Length(character: string) {
  const code = character.codePointAt(0) ?? 0;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
}

/** As many whole characters as fit into so many bytes. */
export function utf8Prefix(text: string, maxBytes: number) {
  let bytes = 0;
  let end = 0;
  for (const character of text) {
    bytes += utf8Length(character);
    if (bytes > maxBytes) break;
    end += character.length;
  }
  return text.slice(0, end);
}
