/*
 * Checks how a photo's type is chosen from its reported type and its name, and which first bytes
 * count as a picture.
 */
import { avatarMimeToExt, isPicture, resolveAvatarMimeType } from './avatarTypes';

// An accepted reported type beats the extension, as in the first row. The dot in "?v=1.2" and the
// one in a folder's name must not count as extensions.
test.each([
  ['file:///a.png', 'image/jpg', 'image/jpg', 'jpg'],
  ['file:///a.PNG?v=1.2', 'text/html', 'image/png', 'png'],
  ['file:///a.b/photo', undefined, 'image/jpeg', 'jpg'],
  ['file:///a.constructor', undefined, 'image/jpeg', 'jpg'],
])('%s, reported as %s, is stored as %s and .%s', (uri, mimeType, stored, extension) => {
  const type = resolveAvatarMimeType({ uri, mimeType });
  expect([type, avatarMimeToExt(type)]).toEqual([stored, extension]);
});

// Each character stands for one byte, so "\xff" becomes 255.
test.each([
  ['\xff\xd8\xff\xe0', true],
  ['\x89PNG\r\n', true],
  ['GIF89a', true],
  ['RIFF\x01\x02\x03\x04WEBPVP8 ', true],
  ['\0\0\0\x18ftypheic', true],
  ['<?xml version="1.0"?>\n<!-- a face -->\n<svg xmlns="">', true],
  [' <svg viewBox="0 0 1 1">', true],
  ['<html><body>', false],
  ['My notes on the RIFF format', false],
  ['', false],
])('whether a file that begins with %j is a picture: %s', (text, expected) =>
  expect(isPicture(Uint8Array.from(text, (letter) => letter.charCodeAt(0)))).toBe(expected),
);
