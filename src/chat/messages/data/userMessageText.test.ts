/*
 * Checks that `userMessageText` leaves out the block about an open document, but keeps a marker
 * that is the whole message.
 */
import { userMessageText } from './userMessageText';

const block = '[CANVAS_CONTEXT id=a]Prefer [CANVAS_PATCH] edits.\n# Tides[/CANVAS_CONTEXT]';

test.each([
  ['Make it blue', `Make it blue\n\n${block}`],
  // A picture was sent without words.
  ['', `\n\n${block}`],
  ['[CANVAS_PATCH:note]', '[CANVAS_PATCH:note]'],
  ['', undefined],
])('the user sees %j', (shown, content) => {
  expect(userMessageText(content)).toBe(shown);
});
