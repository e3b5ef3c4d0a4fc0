/**
 * Replaces curly quotes and special spaces by plain ones: a phone writes “I’ll”, but models write "I'll". The text
 * keeps its length.
 */
export const withPlainSigns = (text: string) =>
  text
    .replace(/[‘’‚‛]/g, "'")
    .replace(/[“”„‟«»]/g, '"')
    .replace(/[\u00a0\u2009\u202f]/g, ' ');

/** Prepares a text for comparison: "jose" then finds "José", and Hindi and Bengali letters match in both spellings. */
export const normalizeForSearch = (text: string) =>
  withPlainSigns(text)
    .normalize('NFD')
    // Removes accents, Arabic short vowels and the joiners between Nepali letters. Vowel signs stay, because they
    // belong to a script.
    .replace(/\p{Script=Inherited}/gu, '')
    .toLowerCase();

/** Hindi and Bengali letters that can be written as one character or as two. Unicode's normal form has two. */
const SINGLE_CHARACTER_LETTERS = [...'\u0958\u0959\u095a\u095b\u095c\u095d\u095e\u095f\u09dc\u09dd\u09df'];

/**
 * Returns the text as others may have written it: with straight or curly apostrophes, and with letters such as "é" as
 * one character or as two.
 */
function spellingsOf(text: string) {
  const spellings = [text, withPlainSigns(text), text.replaceAll("'", '’')].flatMap((quoted) => {
    const normalized = quoted.normalize();
    return [
      normalized,
      SINGLE_CHARACTER_LETTERS.reduce(
        (spelled, sign) => spelled.replaceAll(sign.normalize(), sign),
        normalized,
      ),
      // Macs name files like this.
      quoted.normalize('NFD'),
    ];
  });
  return [...new Set(spellings)];
}

/**
 * Returns an `or` filter for the service's tables, with several spellings of the text:
 * `title.ilike."%I'll%",title.ilike."%I’ll%"`.
 */
export function searchFilter(text: string, ...columns: string[]) {
  const patterns = spellingsOf(text).map((spelled) => {
    const pattern = `%${spelled.replace(/[\\%_]/g, '\\$&')}%`;
    // In quotes, so that a comma or bracket in the text can't end the condition.
    return `"${pattern.replace(/[\\"]/g, '\\$&')}"`;
  });
  return columns.flatMap((column) => patterns.map((pattern) => `${column}.ilike.${pattern}`)).join();
}

/** For a search that accepts only one spelling: tries the others if the service finds nothing. */
export async function searchSpellings<Page>(
  text: string,
  search: (spelling: string) => Promise<Page>,
  hasResults: (page: Page) => boolean,
) {
  let page = await search(text);
  for (const spelling of spellingsOf(text)) {
    if (hasResults(page)) break;
    if (spelling !== text) page = await search(spelling);
  }
  return page;
}
