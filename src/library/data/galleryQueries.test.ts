/*
 * Tests the gallery hooks on the app's own query client, with mocked requests. Each test starts
 * from one cached list, stored under the `file` filter, while the hooks work with `all`; a change
 * in that list therefore shows that updates reach lists other than the current one. The cache is
 * cleared after each test, because the client is shared.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderDataHook } from '@/testing/renderUi';
import { readGalleryAsset } from './galleryAsset';
import {
  flattenGalleryAssets,
  getGalleryTotal,
  useDeleteGalleryAsset,
  useGalleryAssets,
  useGalleryPreviewPoller,
  useRenameGalleryAsset,
} from './galleryQueries';
import {
  deleteGalleryAsset,
  type GalleryPage,
  listGalleryAssets,
  renameGalleryAsset,
} from './galleryRequests';

// The rest of the module stays real, such as `GALLERY_PAGE_SIZE`, which the poller reads.
jest.mock('./galleryRequests', () => ({
  ...jest.requireActual('./galleryRequests'),
  deleteGalleryAsset: jest.fn(),
  listGalleryAssets: jest.fn(),
  renameGalleryAsset: jest.fn(),
}));

const filters = { type: 'all', origin: 'all', sort: 'newest', search: '' } as const;
const key = queryKeys.gallery.infinite({ ...filters, type: 'file' });
/**
 * A PDF without a preview counts as pending, which is what makes the poller start.
 */
const waiting = readGalleryAsset({ id: 'a', mime_type: 'application/pdf' });
const pageOf = (...assets: GalleryPage['assets']) => ({ assets, hasMore: false, total: 1, storage: null });

beforeEach(() => {
  jest.useFakeTimers();
  queryClient.setQueryData(key, { pages: [pageOf(waiting)], pageParams: [0] });
});
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test('polls at most 40 times for previews, and changes the cached lists only when there is a new one', async () => {
  // The first poll fails and the later ones return an equal copy, so this also covers polling that
  // goes on after an error.
  const list = jest
    .mocked(listGalleryAssets)
    .mockResolvedValue(pageOf({ ...waiting }))
    .mockRejectedValueOnce(new Error('down'));
  const before = queryClient.getQueryState(key);
  const poller = renderHook((assets: (typeof waiting)[]) => useGalleryPreviewPoller(filters, assets, true), {
    initialProps: [waiting],
  });
  // 200 seconds would fit 66 polls, one every 3 seconds, so a count of 40 can only come from the
  // limit.
  await act(() => jest.advanceTimersByTimeAsync(200_000));
  expect(list).toHaveBeenCalledTimes(40);
  // `toBe` compares the state object itself, which even a write of equal data would have replaced.
  expect(queryClient.getQueryState(key)).toBe(before);

  const preview = { preview_url: 'https://a.test/p', preview_generated_at: 'now' };
  list.mockResolvedValue(pageOf({ ...waiting, ...preview, title: 'Not taken' }));
  // A second waiting file changes the poller's key from "a" to "a,b", and only that starts a new
  // round.
  poller.rerender([waiting, { ...waiting, id: 'b' }]);
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(queryClient.getQueryData(key)).toMatchObject({ pages: [{ assets: [{ ...preview, title: null }] }] });
});

test('lists that load after a rename or a deletion show it, even if the service still returns the old data', async () => {
  const others = ['b', 'c'].map((id) => readGalleryAsset({ id, title: id }));
  jest.mocked(listGalleryAssets).mockResolvedValue({ ...pageOf(waiting, ...others), total: 3 });
  jest.mocked(renameGalleryAsset).mockResolvedValue({ ...waiting, title: 'Tides' });
  jest.mocked(deleteGalleryAsset).mockResolvedValue(undefined);
  const { result } = renderDataHook(() => ({
    rename: useRenameGalleryAsset(),
    remove: useDeleteGalleryAsset(),
  }));
  await act(() => result.current.rename.mutateAsync({ id: 'a', title: 'Tides' }));
  await act(() => result.current.remove.mutateAsync('b'));

  // No list is cached for this origin yet, so it has to be fetched and gets the old data.
  const uploads = renderDataHook(() => useGalleryAssets({ ...filters, origin: 'upload' })).result;
  await waitFor(() => expect(uploads.current.data).toBeDefined());
  const { data } = uploads.current;
  expect(flattenGalleryAssets(data)).toMatchObject([{ title: 'Tides' }, { title: 'c' }]);
  // The service still says 3, so the total has to be corrected for the deleted file as well.
  expect(getGalleryTotal(data)).toBe(2);
});
