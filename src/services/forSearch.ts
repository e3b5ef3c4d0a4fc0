/**
 * Models and computers write "I'll" for a phone's “I’ll”, and any space for one that doesn't break. The text keeps its
 * length.
 */
export const withPlainSigns = (text: string) =>
  text
    .replace(/[‘’‚‛]/g, "'")
    .replace(/[“”„‟«»]/g, '"')
    .replace(/[\u00a0\u2009\u202f]/g, ' ');

/**
 * A text as searches compare it, what is typed and what is looked through alike. "jose" finds "José", and a letter that
 * Bengali or Hindi spells in two ways is found in both.
 */
export const forSearch = (text: string) =>
  withPlainSigns(text)
    .normalize('NFD')
    // Accents, Arabic's short vowels and the joiners between Nepali letters. Vowel signs belong to a script, and stay.
    .replace(/\p{Script=Inherited}/gu, '')
    .toLowerCase();

/** These are also spelled as two signs, which is their normal form. */
const ONE_SIGN = [...'\u0958\u0959\u095a\u095b\u095c\u095d\u095e\u095f\u09dc\u09dd\u09df'];

/** An `or` filter for the service's tables, which compare sign by sign: they are asked for every spelling. */
export function searchFilter(text: string, ...columns: string[]) {
  const spellings = [text, withPlainSigns(text), text.replaceAll("'", '’')].flatMap((quoted) => {
    const inTwo = quoted.normalize();
    return [inTwo, ONE_SIGN.reduce((spelled, sign) => spelled.replaceAll(sign.normalize(), sign), inTwo)];
  });
  const patterns = [...new Set(spellings)].map((spelled) => {
    const pattern = `%${spelled.replace(/[\\%_]/g, '\\$&')}%`;
    // In quotes, so that no comma or bracket of the text can end the condition and begin another.
    return `"${pattern.replace(/[\\"]/g, '\\$&')}"`;
  });
  return columns.flatMap((column) => patterns.map((pattern) => `${column}.ilike.${pattern}`)).join();
}
