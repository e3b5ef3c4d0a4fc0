import { useState } from 'react';
import {
  flattenGalleryAssets,
  flattenGalleryStorage,
  getGalleryTotal,
  useGalleryAssets,
  useGalleryPreviewPoller,
} from './galleryQueries';
import { type LibraryChoices, toGalleryFilters } from './libraryFilters';
import { flattenPublicArtifacts, useInfinitePublicArtifacts } from './publishedArtifacts';

/**
 * Returns the files or the published artifacts, depending on the type. The queries are disabled while the library isn't
 * in view, so that stale ones load again on return.
 */
export function useLibraryFeeds(choices: LibraryChoices, search: string, isInView: boolean) {
  const showsPublished = choices.type === 'artifact';
  const filters = toGalleryFilters(choices, search);
  const files = useGalleryAssets(filters, { enabled: isInView && !showsPublished });
  const published = useInfinitePublicArtifacts(
    { search, sort: 'newest', scope: 'mine' },
    { enabled: isInView && showsPublished },
  );
  const assets = flattenGalleryAssets(files.data);
  useGalleryPreviewPoller(filters, assets, isInView && !showsPublished);

  // Keeps the storage on screen while another list loads.
  const loadedStorage = showsPublished ? null : flattenGalleryStorage(files.data);
  const [storage, setStorage] = useState(loadedStorage);
  if (loadedStorage && loadedStorage !== storage) setStorage(loadedStorage);

  return {
    feed: showsPublished ? published : files,
    total: showsPublished ? (published.data?.pages.at(-1)?.total ?? 0) : getGalleryTotal(files.data),
    assets,
    artifacts: flattenPublicArtifacts(published.data),
    storage,
  };
}
