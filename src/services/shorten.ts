/**
 * Cuts a text of more than `maxLength` characters, and adds `ending` after the first `kept` ones. By default, the
 * result is `maxLength` long. Never splits a surrogate pair.
 */
export function shorten(text: string, maxLength: number, ending = '…', kept = maxLength - ending.length) {
  // Enough of a long text, as a character has at most two UTF-16 units.
  const characters = [...text.slice(0, 2 * maxLength + 1)];
  return characters.length > maxLength ? characters.slice(0, kept).join('') + ending : text;
}

export function utf8Length(character: string) {
  const code = character.codePointAt(0) ?? 0;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
}

/** Returns as many whole characters from the beginning as fit into `maxBytes`. */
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
