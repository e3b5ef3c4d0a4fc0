/*
 * Compares code points in hexadecimal: vowel marks stay behind their letters, the non-joiner 200c
 * separates its neighbours, and text without Arabic letters comes back unchanged.
 */
import { joinArabicLetters } from './letterForms';

test.each([
  ['سلام', 'feb3 fefc fee1'],
  ['ٹھیک ہے', 'fb68 fbad fbff fb8f 20 fba8 fbaf'],
  ['مُحَمَّد', 'fee3 64f fea4 64e fee4 64e 651 feaa'],
  ['می\u200cرود', 'fee3 fbfd 200c fead feed fea9'],
  ['x שלום', '78 20 5e9 5dc 5d5 5dd'],
])('the letters of %s get the forms for their positions in the word', (word, codes) => {
  expect([...joinArabicLetters(word)].map((form) => form.codePointAt(0)?.toString(16)).join(' ')).toBe(codes);
});
