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
import { haptics } from '@/services/device/system/haptics';
import { makeOnce, mayHaveActed } from '@/services/makeOnce';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { whileUploading } from '@/services/unsentWork';
import { tellOfFailure } from './assetActions';
import { inferImageMime, pickedImageName } from './fileNames';
import type { LibraryStorage } from './galleryAsset';
import { invalidateGallery } from './galleryQueries';
import { GalleryApiError, GalleryQuotaError, listGalleryAssets, uploadGalleryAsset } from './galleryRequests';

export type UploadSource = 'photos' | 'camera' | 'files';

const PHOTO_QUALITY = 0.85;

function toBatch(photos: PickedPhotos, refusal: 'photoLibraryRequired' | 'cameraRequired'): FileToSend[] {
  if (photos === 'refused') {
    const copy = currentCopy(getLibraryCopy);
    showAlert(copy.permissionDenied, copy[refusal]);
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
    toBatch(await pickPhotos({ limit: Infinity, quality: PHOTO_QUALITY }), 'photoLibraryRequired'),
  camera: async () => toBatch(await takePhoto({ quality: PHOTO_QUALITY }), 'cameraRequired'),
  files: async () =>
    (await pickDocuments({ types: DOCUMENT_TYPES, multiple: true })).map(
      ({ uri, name, mimeType = 'application/octet-stream' }) => ({ uri, name, mimeType }),
    ),
};

/** None when the user changed their mind, or has been told why not. */
export const pickLibraryFiles = (source: UploadSource) =>
  PICKERS[source]().catch((error): FileToSend[] => {
    console.warn('[Library] Picking failed', error);
    tellOfFailure('uploadFailed');
    return [];
  });

/** Tells the user when there is none. */
export function checkForRoom(storage: LibraryStorage | null) {
  const copy = currentCopy(getLibraryCopy);
  if (storage?.isOverLimit) showAlert(currentCopy(getGalleryCopy).storage.full, copy.deleteBeforeUpload);
  return !storage?.isOverLimit;
}

const isUploading = createStore(false);
export const libraryUploading: ReadOnlyStore<boolean> = isUploading;

/** What has failed for no fault of its own is tried again after these pauses, in which a phone mostly finds its network again. */
const PAUSES_MS = [0, 1000, 2000, 4000, 8000];
const MOST_NAMES = 5;
/** By then the user may be writing something. */
const LATER = { isUnasked: true };

/**
 * Goes on when its screen is gone. A file that fails holds up no other: in the end the user is told which
 * ones are missing, and may send them again. A full storage or a sign-out ends it.
 */
export async function uploadLibraryFiles(files: FileToSend[]) {
  if (isUploading.snapshot()) return;
  const stay = untilUserChange();
  isUploading.set(true);
  const outcome = await whileUploading(sendAll(files, stay)).finally(() => isUploading.set(false));
  if (stay.aborted) return;

  // What has arrived must show, or the user sends it again. The service may list it a little later.
  for (const delayMs of [2000, 4000]) setTimeout(invalidateGallery, delayMs);
  await invalidateGallery();
  const copy = currentCopy(getLibraryCopy);
  if (outcome === 'full')
    return showAlert(copy.storageLimitReached, copy.storageQuotaDescription, undefined, LATER);
  const { tooLarge, failed } = outcome;
  const { tooLargeTitle } = currentCopy(getUploadMediaCopy).upload;
  const missing = [
    ...tooLarge.map(({ name }) => `${name}: ${tooLargeTitle}`),
    ...failed.map(({ name }) => name),
  ];
  if (missing.length === 0) return haptics.success();
  if (missing.length > MOST_NAMES) missing.splice(MOST_NAMES, Infinity, '…');
  const again = [
    { text: currentCopy(getGalleryCopy).actions.cancel, style: 'cancel' as const },
    { text: copy.retry, onPress: () => void uploadLibraryFiles(failed) },
  ];
  showAlert(copy.uploadFailed, missing.join('\n'), failed.length > 0 ? again : undefined, LATER);
}

type Missing = { tooLarge: FileToSend[]; failed: FileToSend[] };

/** One after the other. */
async function sendAll(files: FileToSend[], stay: AbortSignal): Promise<Missing | 'full'> {
  const send = createSender();
  const tooLarge: FileToSend[] = [];
  const refused: FileToSend[] = [];
  let waiting = files;
  for (const pause of PAUSES_MS) {
    await wait(pause);
    const unanswered: FileToSend[] = [];
    for (const file of waiting) {
      if (stay.aborted) return { tooLarge, failed: refused };
      try {
        await send(file);
      } catch (error) {
        console.warn('[Library] Upload failed', error);
        if (error instanceof GalleryQuotaError) return 'full';
        if (mayHaveActed(error)) unanswered.push(file);
        else if (error instanceof GalleryApiError && error.status === 413) tooLarge.push(file);
        else refused.push(file);
      }
    }
    waiting = unanswered;
    if (waiting.length === 0) break;
  }
  return { tooLarge, failed: [...refused, ...waiting] };
}

/** Finds a file whose answer was lost among the newest of the library: there may be others that look like it. */
function createSender() {
  const fetchNewest = async () => (await listGalleryAssets({ origin: 'upload', limit: 100 })).assets;
  let known: Set<string> | undefined;
  const sent: { name: string | null; size: number | null }[] = [];

  return async (file: FileToSend) => {
    known ??= new Set((await fetchNewest()).map(({ id }) => id));
    const size = await getFileSize(file.uri);
    const looksLikeIt = (other: (typeof sent)[number]) =>
      other.name === file.name && (other.size ?? size) === (size ?? other.size);
    await makeOnce(
      `library file ${file.uri}`,
      () => uploadGalleryAsset(file),
      async () => {
        const arrived = (await fetchNewest()).filter(
          ({ id, title, file_size_bytes }) =>
            !known?.has(id) && looksLikeIt({ name: title, size: file_size_bytes }),
        );
        return arrived[sent.filter(looksLikeIt).length];
      },
    );
    sent.push({ name: file.name, size });
  };
}
