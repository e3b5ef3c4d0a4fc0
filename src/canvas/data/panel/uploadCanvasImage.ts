import { attachmentUploadDeadlineMs, uploadToStorage } from '@/attachments/data/uploadAttachment';
import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { shownLocale } from '@/i18n/shownLocale';
import { type AlertRequest, showAlert } from '@/services/alerts';
import { hasStatus } from '@/services/apiErrors';
import { deleteFile, getFileSize, writeCacheFile } from '@/services/device/files/localFiles';
import { pickPhotos } from '@/services/device/files/pickers';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { makeReadable } from '@/services/device/media/readableImage';
import { randomUuid } from '@/services/device/system/randomUuid';
import { withRequestDeadline } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { untilUserChange } from '@/services/session/userChange';
import { whileUploading } from '@/services/unsentWork';
import { untilOnline } from '@/services/useNetworkStatus';

export const CANVAS_IMAGE_MAX_BYTES = 20 * 1024 * 1024;

const inferMimeFromUri = (uri: string) =>
  `image/${/\.(png|gif|webp|heic)$/.exec(uri.toLowerCase())?.[1] ?? 'jpeg'}`;
const extFromMime = (mimeType: string) => /^image\/(png|gif|webp|heic|svg)/.exec(mimeType)?.[1] ?? 'jpg';

function refuse(title: string, message: string, options?: AlertRequest['options']) {
  showAlert(title, message, undefined, options);
  return null;
}

function upload(photo: PickedPhoto, size: number, stay: AbortSignal) {
  const mimeType = photo.mimeType || inferMimeFromUri(photo.uri);
  const file = { uri: photo.uri, mimeType, name: `canvas-image.${extFromMime(mimeType)}` };
  return withRequestDeadline(
    (signal) => uploadToStorage({ file, size, signal }),
    attachmentUploadDeadlineMs({ size }),
    stay,
  );
}

/**
 * Gives the address of a pasted picture, whose bytes come as a `data:` address. Null if it can never be stored: its user
 * is told. Fails where another try may help.
 */
export async function uploadPastedImage(bytes: string, stay: AbortSignal) {
  await untilOnline(stay);
  const { imageTooLarge, imageTooLargeDescription } = currentCopy(getCanvasImageUploadCopy);
  const [mimeType = '', base64 = ''] = bytes.replace('data:', '').split(';base64,');
  const [photo] = await makeReadable([await writeCacheFile({ name: randomUuid(), mimeType }, { base64 })]);
  if (!photo) return null;
  try {
    if (photo.size > CANVAS_IMAGE_MAX_BYTES)
      return refuse(imageTooLarge, imageTooLargeDescription, { isUnasked: true });
    return (await upload(photo, photo.size, stay)).url;
  } catch (error) {
    console.warn('[canvas] image upload failed', error);
    // A 401 or a 404 says nothing of the picture.
    if (!hasStatus(error, 400, 403, 413, 415, 422)) throw error;
    const { title, message } = getUploadErrorAlert(error, '', shownLocale.snapshot());
    return refuse(title, message, { isUnasked: true });
  } finally {
    void deleteFile(photo.uri);
  }
}

/** Null when the user changed their mind, or has been told what went wrong. */
export async function pickAndUploadCanvasImage(): Promise<{ url: string } | null> {
  const copy = currentCopy(getCanvasImageUploadCopy);
  const stay = untilUserChange();
  try {
    const picked = await pickPhotos({ quality: 0.85 });
    if (picked === 'refused') return refuse(copy.photoAccessNeeded, copy.photoAccessDescription);
    const [photo] = picked;
    if (!photo) return null;
    if (!(await getCurrentSession())) return refuse(copy.signInRequired, copy.signInDescription);

    // The picker's own size is that before its compression.
    const size = await getFileSize(photo.uri);
    if (size === null) throw new Error('The picked image can’t be read');
    if (size > CANVAS_IMAGE_MAX_BYTES) return refuse(copy.imageTooLarge, copy.imageTooLargeDescription);
    return await whileUploading(upload(photo, size, stay));
  } catch (error) {
    if (stay.aborted) return null;
    console.error('[canvas] image upload failed', error);
    const { title, description } = currentCopy(getSafeErrorCopy);
    return refuse(title, description);
  }
}
