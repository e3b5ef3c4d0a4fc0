import { currentCopy } from '@/i18n/copy';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getLibraryCopy } from '@/library/library.copy';
import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { showAlert } from '@/services/alerts';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { pickDocuments, pickPhotos, takePhoto } from '@/services/device/files/pickers';
import type { PickedPhotos } from '@/services/device/files/pickers.types';
import { haptics } from '@/services/device/system/haptics';
import { untilUserChange } from '@/services/session/userChange';
import { tellOfFailure } from './assetActions';
import { inferImageMime, pickedImageName } from './fileNames';
import type { LibraryStorage } from './galleryAsset';
import { invalidateGallery } from './galleryQueries';
import { GalleryQuotaError, uploadGalleryAsset } from './galleryRequests';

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
  if (storage?.isOverLimit) showAlert(copy.storageFull, copy.deleteBeforeUpload);
  return !storage?.isOverLimit;
}

/** One after the other, up to the first that fails or a sign-out. */
export async function uploadLibraryFiles(files: FileToSend[]) {
  const stay = untilUserChange();
  let hasSentOne = false;
  try {
    for (const file of files) {
      await uploadGalleryAsset(file);
      if (stay.aborted) return;
      hasSentOne = true;
    }
    haptics.success();
    await invalidateGallery();
  } catch (error) {
    if (stay.aborted) return;
    console.warn('[Library] Upload failed', error);
    const isFull = error instanceof GalleryQuotaError;
    // What has arrived must show, or the user sends it again.
    if (isFull || hasSentOne) await invalidateGallery();
    const copy = currentCopy(getLibraryCopy);
    if (isFull) showAlert(copy.storageLimitReached, copy.storageQuotaDescription);
    else tellOfFailure('uploadFailed');
  }
}
