/*
 * Runs uploadLibraryFiles against a simulated service, to prove that lost connections neither drop
 * nor duplicate files. The mocked upload and listing share the "library" array, and "outcomes"
 * scripts what happens to each attempt in turn. Timers are fake, so the pauses between attempts
 * take no real time.
 */
import { showAlert } from '@/services/alerts';
import { getFileSize } from '@/services/device/files/localFiles';
import { readGalleryAsset } from './galleryAsset';
import { GalleryApiError, listGalleryAssets, uploadGalleryAsset } from './galleryRequests';
import { uploadLibraryFiles } from './uploads';

// The rest of the module stays real, because the upload code recognizes errors with instanceof
// GalleryApiError.
jest.mock('./galleryRequests', () => ({
  ...jest.requireActual('./galleryRequests'),
  listGalleryAssets: jest.fn(),
  uploadGalleryAsset: jest.fn(),
}));
jest.mock('@/services/alerts');
jest.mock('@/services/device/files/localFiles', () => ({
  ...jest.requireActual('@/services/device/files/localFiles'),
  getFileSize: jest.fn(),
}));

/** The names of the files in the library. */
let library: string[];
/** The outcomes of the next uploads. Without an entry, an upload succeeds. */
let outcomes: ('offline' | 'answer lost' | 'refused')[];

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.mocked(showAlert).mockClear();
  library = ['a'];
  outcomes = [];
  // An unknown size matches any other, so files are told apart by name alone unless a test sets a
  // size.
  jest.mocked(getFileSize).mockResolvedValue(null);
  // The index serves as the ID. Files are only ever appended, so IDs stay stable, and the uploader
  // can tell the first "a" from new ones.
  jest.mocked(listGalleryAssets).mockImplementation(async () => ({
    assets: library.map((title, index) => readGalleryAsset({ id: `${index}`, title })),
    hasMore: false,
    total: library.length,
    storage: null,
  }));
  // Each attempt takes one entry, retries included. "offline" and "answer lost" throw the same
  // error with status 0; they differ only in whether the file has reached the library.
  jest.mocked(uploadGalleryAsset).mockImplementation(async ({ name }) => {
    const outcome = outcomes.shift();
    if (outcome === 'refused') throw new GalleryApiError('No such type', 415);
    if (outcome !== 'offline') library.push(name);
    if (outcome) throw new GalleryApiError('cut', 0);
    return {};
  });
});
afterEach(() => jest.useRealTimers());

/**
 * Each file needs its own URI, since the upload code uses it as the key for sending a file once.
 */
let lastUri = 0;
async function upload(...names: string[]) {
  const files = names.map((name) => ({ name, uri: `${++lastUri}`, mimeType: 'text/csv' }));
  const uploaded = uploadLibraryFiles(files);
  // Longer than all pauses between attempts together: 1 + 2 + 4 + 8 = 15 seconds.
  await jest.advanceTimersByTimeAsync(60_000);
  await uploaded;
}

test.each<[string, typeof outcomes]>([
  ['a short interruption', ['offline', 'offline']],
  ['lost responses, even of files with the same name', ['answer lost', 'answer lost', 'answer lost']],
  ['one lost response and one interruption', ['answer lost', 'offline']],
])('every file arrives exactly once, whatever the connection: %s', async (_name, nextOutcomes) => {
  outcomes = nextOutcomes;
  await upload('a', 'a', 'b');
  // One "a" was there before, and two more and a "b" were uploaded.
  expect(library.toSorted()).toEqual(['a', 'a', 'a', 'b']);
  expect(showAlert).not.toHaveBeenCalled();
});

test('a rejected file is named in an alert and can be retried during another upload, and the others arrive', async () => {
  outcomes = ['refused'];
  await upload('x', 'y');
  expect(library).toEqual(['a', 'y']);
  const [title, message, buttons] = jest.mocked(showAlert).mock.lastCall ?? [];
  expect([title, message]).toEqual(['Upload failed', 'x']);

  const running = upload('z');
  // The second button is the retry; the first cancels. "z" is already in the queue, so "x" has to
  // arrive after it.
  buttons?.[1]?.onPress?.();
  await running;
  expect(library).toEqual(['a', 'y', 'z', 'x']);
});

test('a large file without a response counts as too large only if the service can be reached', async () => {
  // Above the limit for one request. As a CSV file, it isn't compressed to fit.
  jest.mocked(getFileSize).mockResolvedValue(5_000_000);
  outcomes = ['offline'];
  await upload('x');
  // No buttons are passed, because trying again wouldn't make the file smaller.
  expect(showAlert).toHaveBeenCalledWith('Upload failed', 'x: File too large', undefined, expect.anything());

  jest.mocked(showAlert).mockClear();
  const list = jest.mocked(listGalleryAssets).getMockImplementation();
  // The listing fails for a second as well, so the service counts as unreachable and the size
  // isn't blamed. The next attempt, after the one-second pause, succeeds.
  jest.mocked(uploadGalleryAsset).mockImplementationOnce(async () => {
    jest.mocked(listGalleryAssets).mockRejectedValue(new TypeError('Network request failed'));
    setTimeout(() => jest.mocked(listGalleryAssets).mockImplementation(list), 1000);
    throw new GalleryApiError('cut', 0);
  });
  await upload('y');
  expect(library).toContain('y');
  expect(showAlert).not.toHaveBeenCalled();
});
