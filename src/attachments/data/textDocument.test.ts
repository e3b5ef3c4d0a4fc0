/*
 * Turns a text with markup characters, a null character and mixed line ends into a document, then
 * walks through its ZIP archive to check each checksum, the file order and the paragraphs.
 */
import { crc32 } from 'node:zlib';
import { textDocument } from './textDocument';

test('a pasted text becomes a valid document, whatever characters it contains', () => {
  const archive = Buffer.from(textDocument('a < b & c\u0000\r\n\nनमस्ते 🎉').base64, 'base64');
  const files: Record<string, string> = {};
  let offset = 0;
  while (archive.readUInt32LE(offset) === 0x04034b50) {
    const [sum, size, nameLength] = [
      archive.readUInt32LE(offset + 14),
      archive.readUInt32LE(offset + 18),
      archive.readUInt16LE(offset + 26),
    ];
    const begin = offset + 30 + nameLength;
    const content = archive.subarray(begin, begin + size);
    expect(crc32(content)).toBe(sum);
    files[archive.toString('utf8', offset + 30, begin)] = content.toString();
    offset = begin + size;
  }
  expect(Object.keys(files)).toEqual(['[Content_Types].xml', '_rels/.rels', 'word/document.xml']);
  // The null character is dropped, and `\r\n` followed by `\n` counts as two breaks, hence the
  // empty paragraph.
  expect(files['word/document.xml']?.match(/(?<=preserve">)[^<]*/g)).toEqual([
    'a &lt; b &amp; c',
    '',
    'नमस्ते 🎉',
  ]);
});
