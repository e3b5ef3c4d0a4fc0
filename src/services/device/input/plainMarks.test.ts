/*
 * Checks the iOS `withPlainMarks` with texts from before and after one change.
 */
import { withPlainMarks } from './plainMarks.ios';

// Each row has a name, the old text, the new text and the result. “b” adds three characters and
// removes none, above the limit of one, so it counts as pasted.
test.each([
  ['a quote', '<p class=>', '<p class=“>', '<p class=">'],
  ['a German quote', '<p class=>', '<p class=„>', '<p class=">'],
  ['a letter typed before the field has the quote', 'a = "', 'a = “b', 'a = "b'],
  ['an apostrophe', 'a = ', 'a = ‘', "a = '"],
  ['two hyphens', 'var(-)', 'var(—)', 'var(--)'],
  ['a dash from the keyboard', 'a ', 'a —', 'a —'],
  ['a pasted text', 'a = ', 'a = “b”', 'a = “b”'],
  ['a text pasted over another', 'a = "sea"', 'a = “bay”', 'a = “bay”'],
  ['a deletion beside a quote', '“ab”', '“a”', '“a”'],
])('iOS: %s', (_, before, after, expected) => expect(withPlainMarks(before, after)).toBe(expected));
