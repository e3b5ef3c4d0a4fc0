/*
 * Loads the library's lists page by page into the shared query cache and keeps them current after
 * a rename, a deletion or a new preview. Each set of filters has a cached list of its own, so
 * changes go to all lists under the common gallery key. Failed renames and all finished deletions
 * also invalidate these lists, so that the service's data replaces what was changed locally.
 */
import { type InfiniteData, useInfiniteQuery, useMutation } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord } from '@/services/parse';
import { isNotFound, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { showChange } from '@/services/showChange';
import { joinPages } from '@/ui/list/listSource';
import { showFailure } from './assetActions';
import { type GalleryAsset, pendingPreviewKey } from './galleryAsset';
import {
  deleteGalleryAsset,
  GALLERY_PAGE_SIZE,
  type GalleryPage,
  listGalleryAssets,
  renameGalleryAsset,
} from './galleryRequests';
import type { GalleryFilters } from './libraryFilters';

type GalleryData = InfiniteData<GalleryPage>;

const POLL_EVERY_MS = 3000;
const MAX_POLLS = 40;
const MAX_POLLED_ASSETS = 120;

export const useGalleryAssets = (filters: GalleryFilters, { enabled = true } = {}) =>
  useInfiniteQuery({
    queryKey: queryKeys.gallery.infinite(filters),
    queryFn: ({ pageParam: offset, signal }) => listGalleryAssets({ ...filters, offset, signal }),
    initialPageParam: 0,
    // The offset is the number of files held, not pages times page size: two pages of 24 give 48,
    // or 47 after a deletion, which also moved the service's list up by one. An empty page ends
    // the list, since its offset would never advance.
    getNextPageParam: (last, pages) =>
      last.hasMore && last.assets.length > 0
        ? pages.reduce((sum, { assets }) => sum + assets.length, 0)
        : null,
    // Shows the previous list while another one loads, unless it has files of another type.
    placeholderData: (previous, query) =>
      asRecord(query?.queryKey.at(-1)).type === filters.type ? previous : undefined,
    staleTime: 30_000,
    enabled,
  });

export const flattenGalleryAssets = (data?: GalleryData) => joinPages(data, (page) => page.assets);
export const flattenGalleryStorage = (data?: GalleryData) => data?.pages.at(-1)?.storage ?? null;
export const getGalleryTotal = (data?: GalleryData) => data?.pages.at(-1)?.total ?? 0;

export const invalidateGallery = () => queryClient.invalidateQueries({ queryKey: queryKeys.gallery.all });

/** With `undefined`, a list stays as it is, and isn't rendered again. */
function changeCachedAssets(change: (asset: GalleryAsset) => GalleryAsset) {
  // `change` must return the same object for an asset it leaves alone, because identity decides
  // whether a list is written. It runs twice on assets of a changed list, so it must have no side
  // effects.
  queryClient.setQueriesData<GalleryData>({ queryKey: queryKeys.gallery.all }, (data) =>
    data?.pages.some(({ assets }) => assets.some((asset) => change(asset) !== asset))
      ? { ...data, pages: data.pages.map((page) => ({ ...page, assets: page.assets.map(change) })) }
      : undefined,
  );
}

function removeCachedAsset(id: string) {
  queryClient.setQueriesData<GalleryData>({ queryKey: queryKeys.gallery.all }, (data) =>
    data?.pages.some(({ assets }) => assets.some((asset) => asset.id === id))
      ? {
          ...data,
          pages: data.pages.map((page) => ({
            ...page,
            total: page.total - 1,
            assets: page.assets.filter((asset) => asset.id !== id),
          })),
        }
      : undefined,
  );
  // Also removes the file from lists that are still being loaded.
  showChange(id, null);
}

/** Renaming and deleting have the same result when they are repeated. */
const retryAfterLostResponse = {
  // `failures` is 0 at the first error, so there are at most four attempts.
  retry: (failures: number, error: Error) => failures < 3 && mayHaveActed(error),
  retryDelay: 1000,
};

export const useRenameGalleryAsset = () =>
  useMutation({
    ...retryAfterLostResponse,
    mutationFn: ({ id, title }: { id: string; title: string }) => renameGalleryAsset(id, title),
    // Uses the title from the answer, as the request trims the typed one and sends null for a
    // blank one.
    onSuccess: ({ id, title }) => showChange(id, { title }),
    onError(error, { id }) {
      if (isNotFound(error)) removeCachedAsset(id);
      void invalidateGallery();
    },
  });

export const useDeleteGalleryAsset = () =>
  useMutation({
    ...retryAfterLostResponse,
    mutationFn: deleteGalleryAsset,
    onSuccess: (_done, id) => removeCachedAsset(id),
    onError(error) {
      console.warn('[Library] Delete failed', error);
      showFailure('deleteFailed');
    },
    // `void` matters: if the promise were returned, the mutation would stay pending until the
    // lists had reloaded.
    onSettled: () => void invalidateGallery(),
  });

function applyPreviews(polled: GalleryAsset[]) {
  const byId = new Map(polled.map((asset) => [asset.id, asset]));
  changeCachedAssets((asset) => {
    // An asset that the poll didn't return is compared with itself and so stays the same object,
    // as `changeCachedAssets` requires.
    const { preview_url, preview_generated_at } = byId.get(asset.id) ?? asset;
    return preview_generated_at === asset.preview_generated_at
      ? asset
      : { ...asset, preview_url, preview_generated_at };
  });
}

/** Polls until the service has made the missing preview images, for two minutes at most. */
export function useGalleryPreviewPoller(filters: GalleryFilters, assets: GalleryAsset[], enabled: boolean) {
  // A change of this starts the polling again.
  const missingPreviews = enabled ? pendingPreviewKey(assets) : '';
  // Reads the latest filters and assets at each poll without being a dependency of the effect,
  // where every new array would restart the count.
  const poll = useEffectEvent(() => {
    // Covers the files shown with one request from the start of the list: 10 files ask for 24, 60
    // for 60 and 200 for 120.
    const limit = Math.min(Math.max(assets.length, GALLERY_PAGE_SIZE), MAX_POLLED_ASSETS);
    return listGalleryAssets({ ...filters, limit, poll: true });
  });

  useEffect(() => {
    if (!missingPreviews) return;
    const polling = { polls: 0, isStopped: false };
    const timer = setInterval(() => {
      polling.polls += 1;
      // Stops the timer before the 40th request is sent; its answer is still applied, as
      // `isStopped` remains false.
      if (polling.polls >= MAX_POLLS) clearInterval(timer);
      poll().then(
        (page) => polling.isStopped || applyPreviews(page.assets),
        () => {},
      );
    }, POLL_EVERY_MS);
    return () => {
      // Clearing the timer doesn't cancel a request under way, so this flag discards its late
      // answer.
      polling.isStopped = true;
      clearInterval(timer);
    };
  }, [missingPreviews]);
}
