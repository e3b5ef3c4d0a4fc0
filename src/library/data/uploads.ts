import { DIRECT_UPLOAD_MAX_BYTES } from '@/attachments/data/uploadAttachment';
import { currentCopy } from '@/i18n/copy';
import { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getLibraryCopy } from '@/library/library.copy';
import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { showAlert } from '@/services/alerts';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { getFileSize } from '@/services/device/files/localFiles';
import { pickDocuments, pickPhotos, takePhoto } from '@/services/device/files/pickers';
import type { PickedPhotos } from '@/services/device/files/pickers.types';
import { toJpegFile } from '@/services/device/media/jpeg';
import { haptics } from '@/services/device/system/haptics';
import { makeOnce, mayHaveActed } from '@/services/makeOnce';
import { untilUserChange } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { wait } from '@/services/timing';
import { trackUpload } from '@/services/unsentWork';
import { showFailure } from './assetActions';
import { inferImageMime, pickedImageName } from './fileNames';
import type { LibraryStorage } from './galleryAsset';
import { invalidateGallery } from './galleryQueries';
import { GalleryApiError, GalleryQuotaError, listGalleryAssets, uploadGalleryAsset } from './galleryRequests';

export type UploadSource = 'photos' | 'camera' | 'files';

const PHOTO_QUALITY = 0.85;

function toFiles(
  photos: PickedPhotos,
  deniedMessage: 'photoLibraryRequired' | 'cameraRequired',
): FileToSend[] {
  if (photos === 'refused') {
    const copy = currentCopy(getLibraryCopy);
    showAlert(copy.permissionDenied, copy[deniedMessage]);
    return [];
  }
  const { imageAlt } = currentCopy(getGalleryCopy).asset;
  const now = new Date();
  return photos.map((photo, index) => ({
    uri: photo.uri,
    name: pickedImageName(photo, imageAlt, photos.length > 1 ? index + 1 : null, now),
    mimeType: photo.mimeType ?? inferImageMime(photo.name ?? photo.uri),
  }));
}

const PICKERS: Record<UploadSource, () => Promise<FileToSend[]>> = {
  photos: async () =>
    toFiles(await pickPhotos({ limit: Infinity, quality: PHOTO_QUALITY }), 'photoLibraryRequired'),
  camera: async () => toFiles(await takePhoto({ quality: PHOTO_QUALITY }), 'cameraRequired'),
  files: async () =>
    (await pickDocuments({ types: DOCUMENT_TYPES, multiple: true })).map(
      ({ uri, name, mimeType = 'application/octet-stream' }) => ({ uri, name, mimeType }),
    ),
};

export const pickLibraryFiles = (source: UploadSource) =>
  PICKERS[source]().catch((error): FileToSend[] => {
    console.warn('[Library] Picking failed', error);
    showFailure('uploadFailed');
    return [];
  });

/** Returns whether the storage has room. If not, shows an alert. */
export function checkForRoom(storage: LibraryStorage | null) {
  const copy = currentCopy(getLibraryCopy);
  if (storage?.isOverLimit) showAlert(currentCopy(getGalleryCopy).storage.full, copy.deleteBeforeUpload);
  return !storage?.isOverLimit;
}

const isUploading = createStore(false);
export const libraryUploading: ReadOnlyStore<boolean> = isUploading;

/** The pauses before each attempt. A phone usually finds its connection again within these seconds. */
const PAUSES_MS = [0, 1000, 2000, 4000, 8000];
const MAX_LISTED_NAMES = 5;
/** When the upload ends, the user may be typing, and must not press the alert's button by accident. */
const UNEXPECTED_ALERT = { isUnexpected: true };

const runInOrder = createTaskQueue();

/**
 * Continues after the user has left the screen. Waits for a running upload. Ends early if the storage is full or the
 * user signs out.
 */
export async function uploadLibraryFiles(files: FileToSend[]) {
  const userChange = untilUserChange();
  const upload = () => {
    isUploading.set(true);
    return uploadAll(files, userChange).finally(() => isUploading.set(false));
  };
  const outcome = await trackUpload(runInOrder(upload));
  if (userChange.aborted) return;

  // The service may list new files a little later. Until they show, the user might upload them again.
  for (const delayMs of [2000, 4000]) setTimeout(invalidateGallery, delayMs);
  await invalidateGallery();
  const copy = currentCopy(getLibraryCopy);
  if (outcome === 'full')
    return showAlert(copy.storageLimitReached, copy.storageQuotaDescription, undefined, UNEXPECTED_ALERT);
  const { tooLarge, failed } = outcome;
  const { tooLargeTitle } = currentCopy(getUploadMediaCopy).upload;
  const missing = [
    ...tooLarge.map(({ name }) => `${name}: ${tooLargeTitle}`),
    ...failed.map(({ name }) => name),
  ];
  if (missing.length === 0) return haptics.success();
  if (missing.length > MAX_LISTED_NAMES) missing.splice(MAX_LISTED_NAMES, Infinity, '…');
  const retryButtons = [
    { text: currentCopy(getGalleryCopy).actions.cancel, style: 'cancel' as const },
    { text: copy.retry, onPress: () => void uploadLibraryFiles(failed) },
  ];
  showAlert(
    copy.uploadFailed,
    missing.join('\n'),
    failed.length > 0 ? retryButtons : undefined,
    UNEXPECTED_ALERT,
  );
}

type MissingFiles = { tooLarge: FileToSend[]; failed: FileToSend[] };

/** Uploads the files one after the other, and retries those that got no response or a server error. */
async function uploadAll(files: FileToSend[], userChange: AbortSignal): Promise<MissingFiles | 'full'> {
  const send = createUploader();
  const tooLarge: FileToSend[] = [];
  const rejected: FileToSend[] = [];
  let pending = files;
  for (const pause of PAUSES_MS) {
    await wait(pause);
    const withoutResponse: FileToSend[] = [];
    for (const file of pending) {
      if (userChange.aborted) return { tooLarge, failed: rejected };
      try {
        await send(file);
      } catch (error) {
        console.warn('[Library] Upload failed', error);
        if (error instanceof GalleryQuotaError) return 'full';
        if (mayHaveActed(error)) withoutResponse.push(file);
        else if (error instanceof GalleryApiError && error.status === 413) tooLarge.push(file);
        else rejected.push(file);
      }
    }
    pending = withoutResponse;
    if (pending.length === 0) break;
  }
  return { tooLarge, failed: [...rejected, ...pending] };
}

/**
 * After a lost response, the returned function looks for the file among the newest ones. If earlier files had the same
 * name and size, there has to be one more than these.
 */
function createUploader() {
  const fetchNewest = async () => (await listGalleryAssets({ origin: 'upload', limit: 100 })).assets;
  const isReachable = () =>
    fetchNewest().then(
      () => true,
      () => false,
    );
  let knownIds: Set<string> | undefined;
  const sent: { name: string | null; size: number | null }[] = [];

  return async (original: FileToSend) => {
    knownIds ??= new Set((await fetchNewest()).map(({ id }) => id));
    const file = await fitIntoRequest(original);
    const size = await getFileSize(file.uri);
    // An unknown size matches any other.
    const looksTheSame = (other: (typeof sent)[number]) =>
      other.name === file.name && (other.size ?? size) === (size ?? other.size);
    await makeOnce(
      `library file ${original.uri}`,
      () => uploadGalleryAsset(file),
      async () => {
        const arrived = (await fetchNewest()).filter(
          ({ id, title, file_size_bytes }) =>
            !knownIds?.has(id) && looksTheSame({ name: title, size: file_size_bytes }),
        );
        return arrived[sent.filter(looksTheSame).length];
      },
    ).catch(async (error) => {
      // The web host refuses a large request before the service sees it, and browsers hide that response from the app. So
      // if the service answers other requests, the file's size is at fault.
      const isLarge = (size ?? 0) > DIRECT_UPLOAD_MAX_BYTES;
      if (isLarge && error instanceof GalleryApiError && error.status === 0 && (await isReachable()))
        throw new GalleryApiError(error.message, 413);
      throw error;
    });
    sent.push({ name: file.name, size });
  };
}

/** Compresses a photo that is too large for a request, and scales it down if that isn't enough. */
async function fitIntoRequest(file: FileToSend) {
  let { uri } = file;
  for (const width of [undefined, 2400]) {
    const isTooLarge = ((await getFileSize(uri)) ?? 0) > DIRECT_UPLOAD_MAX_BYTES;
    if (!isTooLarge || file.mimeType !== 'image/jpeg') break;
    uri = (await toJpegFile(file.uri, { quality: 0.8, width })).uri;
  }
  return { ...file, uri };
}
