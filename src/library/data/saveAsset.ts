/*
 * Saves or shares one library file on the device. Both exported functions download the file into a
 * new folder, hand it to one saving step and delete the copy afterwards. The asset's kind selects
 * that step: photos, music or the share sheet. Failures end up as a DeviceSaveResult, so callers
 * check "ok" instead of catching errors.
 */
import { saveAudioToDevice } from '@/media/data/saveAudio';
import { canShareFiles, deleteDownload, shareFile } from '@/services/device/files/downloads';
import type { DownloadedFile } from '@/services/device/files/downloads.types';
import { saveImage } from '@/services/device/media/mediaLibrary';
import { downloadIntoNewFolder } from './downloadRemoteToCache';
import { buildLocalFilename } from './fileNames';
import type { GalleryAsset } from './galleryAsset';

export type DeviceSaveResult =
  /** "downloaded": a browser has saved the file, and shows that itself. */
  | { ok: true; kind: 'saved-to-photos' | 'saved-to-music' | 'shared' | 'downloaded' }
  | { ok: false; reason: 'permission' | 'unavailable' | 'error' };

const LIBRARY_ALBUM_NAME = 'Marrowtide';
const UNAVAILABLE = { ok: false, reason: 'unavailable' } as const;

/**
 * An SVG is an image but is left out here, so it goes to the share sheet. A video item without a
 * video MIME type still counts if its URL ends in a picture extension, such as .GIF.
 */
function isPhotoLibraryAsset({ asset_type, mime_type, public_url }: GalleryAsset) {
  if (asset_type === 'image') return !mime_type.includes('svg');
  return (
    asset_type === 'video' &&
    (mime_type.startsWith('video/') || /\.(?:png|webp|jpe?g|hei[cf]|gif)$/i.test(public_url))
  );
}

async function share(file: DownloadedFile): Promise<DeviceSaveResult> {
  const isShared = await shareFile(file, { mimeType: file.mimeType || 'application/octet-stream' });
  return isShared ? { ok: true, kind: 'shared' } : UNAVAILABLE;
}

async function saveToPhotos(file: DownloadedFile): Promise<DeviceSaveResult> {
  const outcome = await saveImage(file, { album: LIBRARY_ALBUM_NAME });
  if (outcome === 'refused') return { ok: false, reason: 'permission' };
  // The remaining outcome means that a browser has taken over the file, so it isn't reported as
  // saved to the photos.
  return { ok: true, kind: outcome === 'saved' ? 'saved-to-photos' : 'downloaded' };
}

async function withCachedFile(
  asset: GalleryAsset,
  saveFile: (file: DownloadedFile) => Promise<DeviceSaveResult>,
) {
  // Stays outside the try block, because there is no file to delete until the download succeeds.
  const file = await downloadIntoNewFolder(asset.public_url, buildLocalFilename(asset));
  try {
    // The await is needed: without it, the finally block would delete the file while it is still
    // being saved or shared.
    return await saveFile({ ...file, mimeType: file.mimeType || asset.mime_type });
  } finally {
    deleteDownload(file);
  }
}

const failAs =
  (message: string) =>
  (error: unknown): DeviceSaveResult => {
    console.warn(message, error);
    return { ok: false, reason: 'error' };
  };

/**
 * Saves pictures and videos to the photos, and audio to the music if possible. Any other file, such as an SVG, opens
 * the share sheet. Never rejects.
 */
export function downloadGalleryAsset(asset: GalleryAsset) {
  const saveAudioOrShare = asset.asset_type === 'audio' ? saveAudioToDevice : share;
  const saveFile = isPhotoLibraryAsset(asset) ? saveToPhotos : saveAudioOrShare;
  // Catches errors of the download as well as of the saving step.
  return withCachedFile(asset, saveFile).catch(failAs('[Library] Download failed:'));
}

/** Never rejects. */
export const shareGalleryAsset = (asset: GalleryAsset): Promise<DeviceSaveResult> =>
  canShareFiles()
    .then((canShare) => (canShare ? withCachedFile(asset, share) : UNAVAILABLE))
    .catch(failAs('[Library] Share failed:'));
