/*
 * Checks that a lost connection shows the fallback, while another error keeps its own message.
 */
import { errorMessageOf } from './planErrors';

test.each([
  [new TypeError('Failed to fetch'), 'Couldn’t send it.'],
  [new Error('This plan has ended.'), 'This plan has ended.'],
])('for %p, the user sees "%s"', (error, text) => {
  expect(errorMessageOf(error, 'Couldn’t send it.')).toBe(text);
});
