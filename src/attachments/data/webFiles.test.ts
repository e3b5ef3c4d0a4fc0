/*
 * Checks that downloadIfNeeded turns web and local files into something the service accepts.
 * Downloading and file access are mocked, while the choice of type, the decoding and the
 * conversion to a Word document run for real. The tests share `mockBytes` and the record of
 * written files, so their order matters to anyone adding one.
 */
import { writeCacheFile } from '@/services/device/files/localFiles';
import { isUploadType, resolveMimeType } from './uploadTypes';
import { downloadIfNeeded } from './webFiles';

/**
 * Jest lifts jest.mock above the other code and allows its factories to use outside variables only
 * if their names begin with "mock".
 */
let mockBytes = new TextEncoder().encode('# Tides');

jest.mock('@/library/data/downloadRemoteToCache', () => ({
  downloadRemoteToCache: async () => 'file:///copy',
}));
jest.mock('@/services/device/files/localFiles', () => ({
  getFileSize: async () => 6_000_000,
  // Reads the variable at each call, so a test can replace the bytes after the mock is set up.
  readFileBytes: async () => mockBytes,
  writeCacheFile: jest.fn(async ({ name, mimeType }: object & Record<string, string>) => ({
    uri: `file:///${name}`,
    name,
    mimeType,
    size: 9,
  })),
}));

test.each([
  ['tides.md', 'text/markdown', 'tides.md.docx'],
  ['page', 'text/html; charset=utf-8', 'page.docx'],
  ['boats.json', 'application/json', 'boats.json.docx'],
  ['tides.yaml', 'application/x-yaml', 'tides.yaml.docx'],
  ['boats.csv', 'text/csv; charset=utf-8', 'boats.csv'],
  ['map.svg', 'image/svg+xml', 'map.svg'],
])('%s (%s) is attached as %s, which the service accepts', async (name, mimeType, attachedName) => {
  // The user may also have dropped it here.
  for (const uri of [`https://a.test/${name}`, `file:///${name}`]) {
    const file = await downloadIfNeeded({ uri, name, mimeType, id: 'a1' });
    expect(file).toMatchObject({ id: 'a1', name: attachedName, uri: expect.stringMatching(/^file:/) });
    // The name has to lead to an accepted type even where the original MIME type carries a
    // charset.
    expect(isUploadType(resolveMimeType(file))).toBe(true);
  }
});

test('a file of the library whose size is unknown gets that of its copy, as large files are uploaded in another way', async () => {
  const file = { uri: 'https://a.test/dusk.jpg', name: 'dusk.jpg', mimeType: 'image/jpeg', size: 0 };
  expect(await downloadIfNeeded(file)).toMatchObject({ uri: 'file:///copy', size: 6_000_000 });
});

test.each([
  ['UTF-8', Buffer.from('Größe')],
  ['UTF-16', Buffer.from('\ufeffGröße', 'utf16le')],
  ['Windows-1252', Buffer.from('Größe', 'latin1')],
])('a text file in %s keeps its letters', async (_encoding, bytes) => {
  // In the last two encodings the bytes aren't valid UTF-8, so the strict first attempt fails and
  // the fallback is used.
  mockBytes = new Uint8Array(bytes);
  await downloadIfNeeded({ uri: 'file:///size.txt', name: 'size.txt', mimeType: 'text/plain' });
  // Earlier tests also write files, so only the latest call is of interest. Its second argument
  // holds the document.
  const [, document] = jest.mocked(writeCacheFile).mock.lastCall ?? [];
  // The angle brackets show that the word fills a whole XML text node, with nothing lost or added
  // around it.
  expect(Buffer.from(Object(document).base64, 'base64').toString()).toContain('>Größe<');
});

test('a file in Rich Text Format isn’t attached as its source', async () => {
  const file = { uri: 'file:///notes.rtf', name: 'notes.rtf', mimeType: 'text/rtf' };
  // `toBe` asks for the same object, which shows that no conversion took place.
  expect(await downloadIfNeeded(file)).toBe(file);
});
