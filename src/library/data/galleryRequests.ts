import { attachmentUploadDeadlineMs } from '@/attachments/data/uploadAttachment';
import { ApiError } from '@/services/apiErrors';
import { type ApiCall, callApi } from '@/services/callApi';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { searchSpellings } from '@/services/normalizeForSearch';
import { asNumber, asRecord, asRecords } from '@/services/parse';
import { type ApiPath, apiPath } from '@/services/requests';
import { type LibraryStorage, readGalleryAsset, readStorage } from './galleryAsset';
import { type GalleryFilters, normalizeSearch } from './libraryFilters';

export const GALLERY_PAGE_SIZE = 24;

export type GalleryPage = Awaited<ReturnType<typeof listGalleryAssets>>;

export class GalleryApiError extends Error {
  override name = 'GalleryApiError';
  /** The HTTP status, or 0 for an upload that got no response. */
  readonly status: number;
  /** The same status, by the name that `services/failures` reads. */
  readonly httpStatus: number;

  constructor(message: string, status: number) {
    super(message);
    this.status = status;
    this.httpStatus = status;
  }
}

export class GalleryQuotaError extends Error {
  override name = 'GalleryQuotaError';
  readonly status = 413;
  readonly storage: LibraryStorage | null;

  constructor(message: string, storage: LibraryStorage | null) {
    super(message);
    this.storage = storage;
  }
}

async function callGallery(path: ApiPath, call: ApiCall & { fallbackMessage: string }) {
  try {
    // biome-ignore lint/plugin: Each caller handles a lost response.
    return await callApi(path, call);
  } catch (error) {
    if (error instanceof NotAuthenticatedError) throw new GalleryApiError(error.message, 401);
    if (error instanceof ApiError) {
      // Only the error of a full storage contains `storage`. Another 413 may come from the host, which rejects large
      // files.
      const storage = readStorage(error.body.storage);
      throw storage || error.code === 'LIBRARY_STORAGE_LIMIT_EXCEEDED'
        ? new GalleryQuotaError(error.message, storage)
        : new GalleryApiError(error.message, error.status);
    }
    // An upload without a response.
    if (call.form)
      throw new GalleryApiError((error instanceof Error && error.message) || 'Network request failed', 0);
    throw error;
  }
}

type Listing = Partial<GalleryFilters> & {
  limit?: number;
  offset?: number;
  /** Tells the service that the app only looks for new previews. */
  poll?: boolean;
  signal?: AbortSignal;
};

export async function listGalleryAssets(listing: Listing = {}) {
  const {
    limit = GALLERY_PAGE_SIZE,
    offset = 0,
    sort = 'newest',
    type,
    origin,
    search = '',
    poll,
    signal,
  } = listing;
  const load = (text: string) =>
    callGallery(apiPath`gallery/assets`, {
      query: {
        limit,
        offset,
        sort,
        type: type === 'all' ? null : type,
        origin: origin === 'all' ? null : origin,
        q: text || null,
        poll: poll ? 1 : null,
      },
      signal,
      fallbackMessage: 'Failed to load Library',
    });
  const page = await searchSpellings(normalizeSearch(search), load, ({ total }) => Boolean(total));
  return {
    assets: asRecords(page.assets, readGalleryAsset),
    hasMore: page.hasMore === true,
    total: asNumber(page.total) ?? 0,
    storage: readStorage(page.storage),
  };
}

export const uploadGalleryAsset = (file: FileToSend) =>
  // biome-ignore lint/plugin: `uploads` makes sure that each file is uploaded once.
  callGallery(apiPath`gallery/assets/upload`, {
    form: { file, title: file.name },
    deadlineMs: attachmentUploadDeadlineMs({}),
    fallbackMessage: `Failed to upload ${file.name}`,
  });

export async function renameGalleryAsset(id: string, title: string) {
  // biome-ignore lint/plugin: `useRenameGalleryAsset` retries it.
  const { asset } = await callGallery(apiPath`gallery/assets/${id}`, {
    method: 'PATCH',
    body: { title: title.trim() || null },
    fallbackMessage: 'Failed to rename asset',
  });
  const renamed = readGalleryAsset(asRecord(asset));
  if (!renamed.id) throw new Error('The answer names no asset');
  return renamed;
}

/** A missing file counts as deleted: an earlier response may have been lost. */
export const deleteGalleryAsset = (id: string) =>
  // biome-ignore lint/plugin: `useDeleteGalleryAsset` retries it.
  callGallery(apiPath`gallery/assets/${id}`, {
    method: 'DELETE',
    fallbackMessage: 'Failed to delete asset',
  }).catch((error) => {
    if (!(error instanceof GalleryApiError && error.status === 404)) throw error;
  });
