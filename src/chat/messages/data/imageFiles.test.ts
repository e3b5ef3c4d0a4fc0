/*
 * Checks how a shown image is downloaded, saved or shared, and how image URLs are classified,
 * paired into rows and turned into preview links. The device modules are mocked, so each test
 * scripts the outcome of a download, save or share and then looks at the result and the cleanup.
 */
import { resolveOwnerImageSource } from '@/media/data/privateLinks';
import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import { saveImage } from '@/services/device/media/mediaLibrary';
import { guessImageExtension, isSvgUrl, saveRemoteImageToPhotosLibrary, shareImageFile } from './imageFiles';
import { chunkPairs, getPreviewImageUrl } from './imageRows';

jest.mock('@/services/device/files/downloads');
jest.mock('@/services/device/media/mediaLibrary');
// Only the renewal of a link is replaced. `shouldAttemptResign` stays real, so the URL in the test
// of expired links must be one that it accepts.
jest.mock('@/media/data/privateLinks', () => ({
  ...jest.requireActual('@/media/data/privateLinks'),
  resolveOwnerImageSource: jest.fn(),
}));

// `clearAllMocks` forgets calls but keeps implementations. Setting `downloadFile` again here
// undoes the lasting rejection that one of the tests gives it.
beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.mocked(downloadFile).mockImplementation(async (_, name) => ({ uri: 'file:///f', name, mimeType: '' }));
});

/**
 * The two addresses differ, so the test can tell that the download uses `source` while the file
 * name takes its ending from `url`.
 */
const image = { url: 'https://a.test/old.png', source: { uri: 'https://a.test/fresh', headers: { a: 'b' } } };

test('the image that is shown is saved, and no file is left in the cache', async () => {
  jest
    .mocked(saveImage)
    .mockResolvedValueOnce('saved')
    .mockResolvedValueOnce('refused')
    .mockRejectedValueOnce(0);
  expect(await saveRemoteImageToPhotosLibrary(image)).toEqual({ ok: true, place: 'photos' });
  expect(downloadFile).toHaveBeenCalledWith(image.source, expect.stringMatching(/^img_\d+\.png$/));
  expect(await saveRemoteImageToPhotosLibrary(image)).toEqual({ ok: false, reason: 'permission' });
  expect(await saveRemoteImageToPhotosLibrary(image)).toEqual({ ok: false, reason: 'error' });
  // One deletion for each attempt: saved, refused and thrown. The `finally` block runs in all
  // three.
  expect(deleteDownload).toHaveBeenCalledTimes(3);
});

test('an image that can’t be downloaded doesn’t count as shared', async () => {
  // A failed share sheet gives false, whereas a failed download rejects, so callers can tell when
  // to offer the link and when to report an error.
  jest.mocked(shareFile).mockResolvedValueOnce(true).mockRejectedValueOnce(new Error('no sheet'));
  expect(await shareImageFile(image)).toBe(true);
  expect(await shareImageFile(image)).toBe(false);
  jest.mocked(downloadFile).mockRejectedValue(new Error('404'));
  await expect(shareImageFile(image)).rejects.toThrow('404');
});

test('an image that a phone still shows after its link has expired is saved with a new one', async () => {
  const url = 'https://s.test/storage/v1/object/sign/branch-assets/a.png?token=old';
  const renewed = { uri: 'https://s.test/new' };
  jest.mocked(resolveOwnerImageSource).mockResolvedValue(renewed);
  // Only the first download fails. The second attempt, with the renewed source, falls back to the
  // implementation from `beforeEach`.
  jest.mocked(downloadFile).mockRejectedValueOnce(new Error('400'));
  jest.mocked(saveImage).mockResolvedValue('saved');
  const shown = { url, source: { uri: url }, chatId: 'c1' };
  expect(await saveRemoteImageToPhotosLibrary(shown)).toEqual({ ok: true, place: 'photos' });
  expect(downloadFile).toHaveBeenLastCalledWith(renewed, expect.stringMatching(/\.png$/));
});

test('the type of an image is recognized by its URL', () => {
  // ".svg" counts only at the end or before "?", so "a.svg.png" and "a.svgz" are no SVGs.
  const svgs = ['a.SVG', 'a.svg?x', 'data:image/svg+xml,x', 'a.svg.png', 'a.svgz'].map(isSvgUrl);
  expect(svgs).toEqual([true, true, true, false, false]);
  // "a.png" has no host and can't be parsed alone, so it gets the default "jpg" despite its
  // ending.
  const endings = ['https://a.test/a.JPEG?x', 'https://a.test/a.webp', 'https://a.test/a', 'a.png'];
  expect(endings.map(guessImageExtension)).toEqual(['jpg', 'webp', 'jpg', 'jpg']);
  expect(chunkPairs(['a', 'b', 'c']).map((row) => row.map(({ item, index }) => item + index))).toEqual([
    ['a0', 'b1'],
    ['c2'],
  ]);
});

test('only public images of the storage have a smaller form', () => {
  const preview = (url: string, height: number | null = 260) => getPreviewImageUrl(url, 320, height, 55);
  const stored = 'https://x.supabase.co/storage/v1/object/public/b/a.png';
  // `searchParams.set` replaces a value in place, so `quality` stays first and changes from 90 to
  // 55, while the new parameters follow `v`.
  expect(preview(`${stored}?quality=90&v=2`)).toBe(
    'https://x.supabase.co/storage/v1/render/image/public/b/a.png?quality=55&v=2&width=320&height=260&resize=contain',
  );
  expect(preview(stored, null)).toMatch(/\?width=320&quality=55$/);
  // Each URL breaks another condition: it can't be parsed, has no host, is an SVG, lacks a
  // subdomain, only contains the storage domain, or isn't under the public path.
  for (const url of [
    '',
    'data:image/png,x',
    stored.replace('.png', '.SVG'),
    stored.replace('x.supabase', 'supabase'),
    stored.replace('x.supabase.co', 'x.supabase.co.test'),
    stored.replace('public', 'sign'),
  ]) {
    expect(preview(url)).toBeNull();
  }
});
