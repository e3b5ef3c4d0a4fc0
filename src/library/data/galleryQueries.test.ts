import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readGalleryAsset } from './galleryAsset';
import { useGalleryPreviewPoller } from './galleryQueries';
import { type GalleryPage, listGalleryAssets } from './galleryRequests';

jest.mock('./galleryRequests', () => ({
  ...jest.requireActual('./galleryRequests'),
  listGalleryAssets: jest.fn(),
}));

const filters = { type: 'all', origin: 'all', sort: 'newest', search: '' } as const;
const key = queryKeys.gallery.infinite({ ...filters, type: 'file' });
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

test('previews are asked for 40 times at most, and only a new one touches the lists, all of them', async () => {
  const list = jest
    .mocked(listGalleryAssets)
    .mockResolvedValue(pageOf({ ...waiting }))
    .mockRejectedValueOnce(new Error('down'));
  const before = queryClient.getQueryState(key);
  const poller = renderHook((assets: (typeof waiting)[]) => useGalleryPreviewPoller(filters, assets, true), {
    initialProps: [waiting],
  });
  await act(() => jest.advanceTimersByTimeAsync(200_000));
  expect(list).toHaveBeenCalledTimes(40);
  expect(queryClient.getQueryState(key)).toBe(before);

  const preview = { preview_url: 'https://a.test/p', preview_generated_at: 'now' };
  list.mockResolvedValue(pageOf({ ...waiting, ...preview, title: 'Not taken' }));
  poller.rerender([waiting, { ...waiting, id: 'b' }]);
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(queryClient.getQueryData(key)).toMatchObject({ pages: [{ assets: [{ ...preview, title: null }] }] });
});
