/*
 * Checks that `filesInChat` lists attachments and the pictures linked in replies, in the order of
 * the messages.
 */
import { filesInChat } from './filesInChat';

test('a question about the chat’s files also offers the pictures that were generated', () => {
  const file = {
    type: 'file',
    url: 'https://files.test/boats.csv',
    name: 'boats.csv',
    mimeType: 'text/csv',
  } as const;
  const kite = 'https://files.test/kite.jpg?token=1';
  const moon = 'https://files.test/moon';
  // The picture linked in the user's own message is left out. The type of "kite.jpg" is found once
  // its query is cut off; "moon" has no extension and falls back to PNG.
  const files = filesInChat([
    { id: '1', role: 'user', content: '![no](https://files.test/no.png)', createdAt: 1, attachments: [file] },
    { id: '2', role: 'assistant', content: `Here:\n\n![Kite](${kite})`, createdAt: 2 },
    { id: '3', role: 'assistant', content: `[GENERATED_IMAGES:[{"url":"${moon}"}]]`, createdAt: 3 },
  ]);
  const picture = { type: 'image', name: '' };
  expect(files).toEqual([
    file,
    { ...picture, url: kite, mimeType: 'image/jpeg' },
    { ...picture, url: moon, mimeType: 'image/png' },
  ]);
});
