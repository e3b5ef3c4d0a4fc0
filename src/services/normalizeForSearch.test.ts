import { normalizeForSearch } from './normalizeForSearch';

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
