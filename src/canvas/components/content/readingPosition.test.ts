/*
 * Checks that positions are kept per document id and given text.
 */
import { readingPositionIn } from './readingPosition';

test('a document opens where the user stopped reading, and a whole new text at its beginning', () => {
  const read = (given: string) =>
    readingPositionIn({ id: 'a', type: 'markdown', title: '', code: '', given });
  // The map holds this same object.
  read('old').line = 40;
  expect([read('old').line, read('new').line]).toEqual([40, 0]);
});
