/*
 * Feeds the library screen from one of two lists, the user's files or their published artifacts.
 * Both queries are set up on every render, as hooks must be, but only the one for the chosen type
 * is enabled.
 */
import { use, useState } from 'react';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import {
  flattenGalleryAssets,
  flattenGalleryStorage,
  getGalleryTotal,
  useGalleryAssets,
  useGalleryPreviewPoller,
} from './galleryQueries';
import { type LibraryChoices, toGalleryFilters } from './libraryFilters';
import { flattenPublicArtifacts, useInfinitePublicArtifacts } from './publishedArtifacts';

/** Returns the files or the published artifacts, depending on the type. */
export function useLibraryFeeds(choices: LibraryChoices, search: string) {
  const showsPublished = choices.type === 'artifact';
  const filters = toGalleryFilters(choices, search);
  const files = useGalleryAssets(filters, { enabled: !showsPublished });
  const published = useInfinitePublicArtifacts(
    { search, sort: 'newest', scope: 'mine' },
    { enabled: showsPublished },
  );
  const assets = flattenGalleryAssets(files.data);
  // Polls only while this screen is on top and shows files.
  useGalleryPreviewPoller(filters, assets, use(IsScreenOnTop) && !showsPublished);

  // Keeps the storage on screen while another list loads.
  const loadedStorage = showsPublished ? null : flattenGalleryStorage(files.data);
  const [storage, setStorage] = useState(loadedStorage);
  // Setting state during render makes React render again at once. The comparison is by identity
  // and ends this as soon as both are the same object.
  if (loadedStorage && loadedStorage !== storage) setStorage(loadedStorage);

  return {
    feed: showsPublished ? published : files,
    total: showsPublished ? (published.data?.pages.at(-1)?.total ?? 0) : getGalleryTotal(files.data),
    assets,
    artifacts: flattenPublicArtifacts(published.data),
    storage,
  };
}
