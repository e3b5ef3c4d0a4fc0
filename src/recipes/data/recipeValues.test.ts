/*
 * Each table row pairs an input with the result that a message card should show: its type, icon,
 * name or shortened text. The functions run without any setup, so the rows serve as a list of the
 * edge cases.
 */
import { detectVariableType, getFileIconType, getFileName, truncateValue } from './recipeValues';

// Some values fit several patterns. The address of "swell.mp4" is a link too, but the image and
// file patterns are tried before the link pattern.
test.each([
  ['harbour.PNG?size=2', 'image'],
  ['data:image/svg+xml,x', 'image'],
  ['https://a.example/image/7', 'image'],
  ['tides.csv', 'file'],
  ['https://a.example/swell.mp4?t=1', 'file'],
  ['www.harbour.example', 'url'],
  ['a png of the harbour', 'text'],
])('%s is shown as %s', (value, kind) => {
  expect(detectVariableType({ name: 'v', value })).toBe(kind);
  // A stated type wins, even over a value that looks like an image.
  expect(detectVariableType({ name: 'v', value, type: 'text' })).toBe('text');
});

test('a file’s icon follows its extension, else its MIME type', () => {
  expect(getFileIconType('swell.mp4')).toBe('video');
  // The text after the last dot is "mp4?t=1" here, which is no known extension, so only a MIME
  // type can help.
  expect(getFileIconType('swell.mp4?t=1')).toBe('file');
  expect(getFileIconType('swell.mp4?t=1', 'video/mp4')).toBe('video');
});

// "%E0%A4%A" is cut off in the middle of a character, so it can't be decoded and stays as it is.
// Thirty letters are one too many for a name.
test.each([
  [{ value: 'https://a.example/three%20islands.pdf' }, 'three islands.pdf'],
  [{ value: 'https://a.example/%E0%A4%A.pdf' }, '%E0%A4%A.pdf'],
  [{ value: 'tides.csv' }, 'tides.csv'],
  [{ value: 'x'.repeat(30) }, 'File'],
  [{ value: 'x', fileName: 'Plan.pdf' }, 'Plan.pdf'],
])('%j is named %s', (file, name) => {
  expect(getFileName({ name: 'v', ...file }, 'File')).toBe(name);
});

test('long values are cut', () => {
  // The limit includes the three dots: 17 letters and the dots make 20.
  expect(truncateValue('a'.repeat(20), 20)).toHaveLength(20);
  expect(truncateValue('a'.repeat(21), 20)).toBe(`${'a'.repeat(17)}...`);
});
