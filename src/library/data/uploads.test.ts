import { showAlert } from '@/services/alerts';
import { readGalleryAsset } from './galleryAsset';
import { GalleryApiError, listGalleryAssets, uploadGalleryAsset } from './galleryRequests';
import { uploadLibraryFiles } from './uploads';

jest.mock('./galleryRequests', () => ({
  ...jest.requireActual('./galleryRequests'),
  listGalleryAssets: jest.fn(),
  uploadGalleryAsset: jest.fn(),
}));
jest.mock('@/services/alerts');

/** The names of the files in the library. */
let library: string[];
/** The outcomes of the next uploads. Without an entry, an upload succeeds. */
let line: ('offline' | 'answer lost' | 'refused')[];

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.mocked(showAlert).mockClear();
  library = ['a'];
  line = [];
  jest.mocked(listGalleryAssets).mockImplementation(async () => ({
    assets: library.map((title, index) => readGalleryAsset({ id: `${index}`, title })),
    hasMore: false,
    total: library.length,
    storage: null,
  }));
  jest.mocked(uploadGalleryAsset).mockImplementation(async ({ name }) => {
    const fate = line.shift();
    if (fate === 'refused') throw new GalleryApiError('No such type', 415);
    if (fate !== 'offline') library.push(name);
    if (fate) throw new GalleryApiError('cut', 0);
    return {};
  });
});
afterEach(() => jest.useRealTimers());

let lastUri = 0;
async function upload(...names: string[]) {
  const files = names.map((name) => ({ name, uri: `${++lastUri}`, mimeType: 'text/csv' }));
  const uploaded = uploadLibraryFiles(files);
  await jest.advanceTimersByTimeAsync(60_000);
  await uploaded;
}

test.each<[string, typeof line]>([
  ['a short gap', ['offline', 'offline']],
  ['lost answers, of files of one name too', ['answer lost', 'answer lost', 'answer lost']],
  ['one of each', ['answer lost', 'offline']],
])('every file arrives once, whatever the line: %s', async (_name, fates) => {
  line = fates;
  await upload('a', 'a', 'b');
  expect(library.toSorted()).toEqual(['a', 'a', 'a', 'b']);
  expect(showAlert).not.toHaveBeenCalled();
});

test('a refused file is named and can be sent again; the others arrive', async () => {
  line = ['refused'];
  await upload('x', 'y');
  expect(library).toEqual(['a', 'y']);
  const [title, message, buttons] = jest.mocked(showAlert).mock.lastCall ?? [];
  expect([title, message]).toEqual(['Upload failed', 'x']);

  buttons?.[1]?.onPress?.();
  await jest.advanceTimersByTimeAsync(1000);
  expect(library).toEqual(['a', 'y', 'x']);
});
