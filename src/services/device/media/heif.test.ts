/*
 * Checks how a picture's first bytes, type and name decide on a conversion to JPEG, and how the
 * result is named.
 */
import { needsJpegTranscode, toJpegFilename } from './heif';

/**
 * The space becomes four zero bytes in place of the version, so compatible brands begin at byte
 * 16. `size` is only what the box claims.
 */
const box = (size: number, brands: string) =>
  Uint8Array.from([0, 0, 0, size, ...Buffer.from(`ftyp${brands.replace(' ', '\0\0\0\0')}`)]);

// In `mif1 miafheic`, `heic` takes up bytes 20 to 23: a box of 24 includes it, but one of 20 ends
// before it.
test.each([
  [box(24, 'heic mif1'), 'image/jpeg', 'IMG.JPG', true],
  [Uint8Array.from(Buffer.from('ÿØÿà JFIF and more', 'latin1')), 'image/heic', 'photo.heic', false],
  [box(24, 'mif1 miafheic'), '', '', true],
  [box(0, 'msf1 miafhevc'), '', '', true],
  [box(20, 'mif1 miafheic'), '', '', false],
  [box(24, 'mif1 avifmiaf'), '', '', false],
  [box(24, 'avif heic'), '', '', false],
  [null, 'Image/HEIF; q=1', 'photo', true],
  [Uint8Array.of(1, 2), '', ' x.HIF ', true],
  [null, 'image/png', 'heic', false],
])('case %#: the bytes decide on the format if there are any', (header, mimeType, name, expected) => {
  expect(needsJpegTranscode(header, mimeType, name)).toBe(expected);
});

test('a converted file gets the name of a JPEG', () => {
  expect([' ', 'photo', '.heic', 'a.b.heic'].map(toJpegFilename)).toEqual([
    'image.jpg',
    'photo.jpg',
    '.heic.jpg',
    'a.b.jpg',
  ]);
});
