/*
 * Uploads pictures for the canvas and tells the user when one is refused. A pasted picture goes
 * from its `data:` URL into a cache file, through the HEIF conversion and a size check, and then
 * to storage. Null means that trying again is pointless, while a thrown error leaves the door open
 * for another attempt. The cache file is deleted after either outcome of the upload.
 */
import { attachmentUploadDeadlineMs, uploadToStorage } from '@/attachments/data/uploadAttachment';
import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import { currentCopy } from '@/i18n/copy';
import { shownLocale } from '@/i18n/shownLocale';
import { type AlertRequest, showAlert } from '@/services/alerts';
import { hasStatus } from '@/services/apiErrors';
import { deleteFile, writeCacheFile } from '@/services/device/files/localFiles';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { convertHeifPhotos } from '@/services/device/media/readableImage';
import { randomUuid } from '@/services/device/system/randomUuid';
import { withRequestDeadline } from '@/services/requests';
import { untilOnline } from '@/services/useNetworkStatus';

export const CANVAS_IMAGE_MAX_BYTES = 20 * 1024 * 1024;

/**
 * Only the end of the URI counts: "A.PNG" gives "image/png", while "a.jpg" or "a.png?x=1" gives
 * "image/jpeg".
 */
export const inferMimeFromUri = (uri: string) =>
  `image/${/\.(png|gif|webp|heic)$/.exec(uri.toLowerCase())?.[1] ?? 'jpeg'}`;
/**
 * The pattern is open at its end, so "image/svg+xml" gives "svg".
 */
const extFromMime = (mimeType: string) => /^image\/(png|gif|webp|heic|svg)/.exec(mimeType)?.[1] ?? 'jpg';

/**
 * Returns null so that callers can show the alert and give up in one `return`.
 */
export function refuse(title: string, message: string, options?: AlertRequest['options']) {
  showAlert(title, message, undefined, options);
  return null;
}

/**
 * The deadline depends on the size. The upload gets the signal of the deadline, not `userSignal`
 * itself.
 */
function upload(photo: PickedPhoto, size: number, userSignal: AbortSignal) {
  const mimeType = photo.mimeType || inferMimeFromUri(photo.uri);
  const file = { uri: photo.uri, mimeType, name: `canvas-image.${extFromMime(mimeType)}` };
  return withRequestDeadline(
    (signal) => uploadToStorage({ file, size, signal }),
    attachmentUploadDeadlineMs({ size }),
    userSignal,
  );
}

/**
 * Uploads a pasted picture from its `data:` URL. Returns its new URL, or null if it can never be uploaded. Throws if
 * another attempt may work.
 */
export async function uploadPastedImage(dataUrl: string, userSignal: AbortSignal) {
  // Waits before anything is written, so an upload that is cancelled while offline leaves no file
  // behind.
  await untilOnline(userSignal);
  const { imageTooLarge, imageTooLargeDescription } = currentCopy(getCanvasImageUploadCopy);
  // "data:image/png;base64,AAAA" gives "image/png" and "AAAA".
  const [mimeType = '', base64 = ''] = dataUrl.replace('data:', '').split(';base64,');
  const [photo] = await convertHeifPhotos([
    await writeCacheFile({ name: randomUuid(), mimeType }, { base64 }),
  ]);
  if (!photo) return null;
  try {
    // The size is that of the picture after conversion. Exactly 20 MiB is still accepted.
    if (photo.size > CANVAS_IMAGE_MAX_BYTES)
      return refuse(imageTooLarge, imageTooLargeDescription, { isUnexpected: true });
    // Without `await`, a failed upload would bypass the `catch`, and `finally` would delete the
    // file while it is still being read.
    return (await upload(photo, photo.size, userSignal)).url;
  } catch (error) {
    console.warn('[canvas] image upload failed', error);
    // Other statuses, such as 401, aren't about the picture, so another attempt may work.
    if (!hasStatus(error, 400, 403, 413, 415, 422)) throw error;
    const { title, message } = getUploadErrorAlert(error, '', shownLocale.snapshot());
    return refuse(title, message, { isUnexpected: true });
  } finally {
    // Also runs when the error is thrown again, as each attempt writes a new file.
    void deleteFile(photo.uri);
  }
}
