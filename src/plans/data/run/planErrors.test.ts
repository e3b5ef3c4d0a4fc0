import { messageOf } from './planErrors';

test.each([
  [new TypeError('Failed to fetch'), 'Couldn’t send it.'],
  [new Error('This plan has ended.'), 'This plan has ended.'],
])('of %p the user reads "%s"', (error, text) => {
  expect(messageOf(error, 'Couldn’t send it.')).toBe(text);
});
