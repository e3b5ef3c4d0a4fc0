/*
 * Checks that a typed text is found despite differences in accents, quotes and letter forms, first
 * by comparing normalized texts, then by counting the requests of a search that compares character
 * by character.
 */
import { normalizeForSearch, searchSpellings } from './normalizeForSearch';

test.each([
  ['José', 'jose', true],
  ['İzmir', 'izmir', true],
  ['সম\u09af\u09bcের', 'সম\u09df', true],
  ['সম\u09dfের', 'সম\u09af\u09bc', true],
  ['한국어', '한구', true],
  ['गर्यो', 'गर्\u200dयो', true],
  ['أُضيف', 'أض', true],
  ['What’s on', "what's", true],
  ['ज़रा', 'जरा', false],
  ['मेरा', 'मरा', false],
])('in "%s", "%s" is found: %s', (text, typed, isFound) => {
  expect(normalizeForSearch(text).includes(normalizeForSearch(typed))).toBe(isFound);
});

test.each([
  ["Anna's CV", 'Anna’s CV', 2],
  ['Anna’s CV', "Anna's CV", 2],
  ['U\u0308bersicht', 'Übersicht', 2],
  ['সম\u09df', 'সম\u09af\u09bc', 2],
  ['José’s', 'José’s', 1],
  ['Tides', 'Boats', 1],
])(
  'where names are compared by character, "%s" is searched for "%s" in %i requests',
  async (name, typed, count) => {
    const search = jest.fn(async (text: string) => name.includes(text));
    expect(await searchSpellings(typed, search, Boolean)).toBe(name !== 'Tides');
    // Spellings equal to the typed text are skipped: "Boats" has no other spelling, so even its
    // failed search takes one request.
    expect(search).toHaveBeenCalledTimes(count);
  },
);
