// Turns long pasted text into a Word document, because the service accepts no plain text as a file. The smallest
// document is a ZIP archive of three XML files.

import { bytesToBase64 } from '@/services/base64';

const OPEN_XML = 'http://schemas.openxmlformats.org';
const DOCUMENT = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>';

const CONTENT_TYPES = `${HEAD}<Types xmlns="${OPEN_XML}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="${DOCUMENT}.main+xml"/></Types>`;
const RELATIONSHIPS = `${HEAD}<Relationships xmlns="${OPEN_XML}/package/2006/relationships"><Relationship Id="r1" Type="${OPEN_XML}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`;

const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };
/** The characters of a line that XML can't contain, not even escaped. */
const FORBIDDEN = /[^\t\u{20}-\u{d7ff}\u{e000}-\u{fffd}\u{10000}-\u{10ffff}]/gu;

const paragraph = (line: string) =>
  `<w:p><w:r><w:t xml:space="preserve">${line.replace(FORBIDDEN, '').replace(/[&<>]/g, (character) => ESCAPED[character] ?? '')}</w:t></w:r></w:p>`;

export function textDocument(text: string) {
  const body = text
    .split(/\r\n|\r|\n/)
    .map(paragraph)
    .join('');
  const archive = zip({
    '[Content_Types].xml': CONTENT_TYPES,
    '_rels/.rels': RELATIONSHIPS,
    // Some programs recognize a Word document by this folder.
    'word/document.xml': `${HEAD}<w:document xmlns:w="${OPEN_XML}/wordprocessingml/2006/main"><w:body>${body}</w:body></w:document>`,
  });
  return { extension: '.docx', mimeType: DOCUMENT, base64: bytesToBase64(archive) };
}

/** The numbers with which the parts of a ZIP archive begin. */
const LOCAL_HEADER = 0x04034b50;
const DIRECTORY_ENTRY = 0x02014b50;
const DIRECTORY_END = 0x06054b50;

/** Returns the bytes of each number, the lowest first: [33, 2] becomes 33, 0. */
const pack = (...numbers: [value: number, bytes: number][]) =>
  numbers.flatMap(([value, bytes]) =>
    Array.from({ length: bytes }, (_, index) => (value >>> (8 * index)) & 255),
  );

function zip(files: Record<string, string>): ArrayBuffer {
  const localFiles: Uint8Array[] = [];
  const directory: Uint8Array[] = [];
  const sizeOf = (all: Uint8Array[]) => all.reduce((size, { length }) => size + length, 0);

  for (const [path, content] of Object.entries(files)) {
    const [name, bytes] = [path, content].map((text) => new TextEncoder().encode(text)) as [
      Uint8Array,
      Uint8Array,
    ];
    // A file's local header and its directory entry both have these fields: each a number and its size in bytes.
    const header = pack(
      [20, 2], // version
      [0x800, 2], // names are in UTF-8
      [0, 2], // not compressed
      [0, 2], // time
      [33, 2], // 1 January 1980
      [crc32(bytes), 4],
      [bytes.length, 4], // compressed size
      [bytes.length, 4],
      [name.length, 2],
      [0, 2], // no extra fields
    );
    directory.push(
      Uint8Array.from([
        ...pack([DIRECTORY_ENTRY, 4], [20, 2]),
        ...header,
        // Empty fields, and the file's position in the archive.
        ...pack([0, 2], [0, 2], [0, 2], [0, 4], [sizeOf(localFiles), 4]),
      ]),
      name,
    );
    localFiles.push(Uint8Array.from([...pack([LOCAL_HEADER, 4]), ...header]), name, bytes);
  }
  const count = Object.keys(files).length;
  const end = pack(
    [DIRECTORY_END, 4],
    [0, 4], // two disk numbers
    [count, 2], // files on this disk
    [count, 2],
    [sizeOf(directory), 4],
    [sizeOf(localFiles), 4], // where the directory begins
    [0, 2], // no comment
  );

  const all = [...localFiles, ...directory, Uint8Array.from(end)];
  const archive = new Uint8Array(sizeOf(all));
  let offset = 0;
  for (const part of all) {
    archive.set(part, offset);
    offset += part.length;
  }
  return archive.buffer;
}

function crc32(bytes: Uint8Array) {
  let crc = -1;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0);
  }
  return ~crc >>> 0;
}
