/*
 * Checks how a text is split into citations and the plain text around them.
 */
import { splitContentWithCitations } from './citationMarks';

test('brackets are citations only if they contain nothing but numbers', () => {
  const parts = splitContentWithCitations('[1] a[2 ,3] [ 4] [5,] [x]');
  expect(parts.map(({ content, numbers }) => numbers ?? content)).toEqual([
    [1],
    ' a',
    [2, 3],
    ' [ 4] [5,] [x]',
  ]);
  // Empty stretches are skipped, so an empty text yields no parts.
  expect(splitContentWithCitations('')).toEqual([]);
});
