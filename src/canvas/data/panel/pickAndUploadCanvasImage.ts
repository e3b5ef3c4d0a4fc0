import { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import { storePicture } from '@/canvas/data/workspace/storePicture';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { bytesToBase64 } from '@/services/base64';
import { getFileSize, readFileBytes } from '@/services/device/files/localFiles';
import { pickPhotos } from '@/services/device/files/pickers';
import { signedInUserId, untilUserChange } from '@/services/session/userChange';
import { CANVAS_IMAGE_MAX_BYTES, inferMimeFromUri, refuse } from './uploadCanvasImage';

/**
 * Returns at once, with the temporary name of a picture that is being uploaded, such as "pasted:17". Returns null after
 * an alert, or if the user has signed out.
 */
export async function pickAndUploadCanvasImage(): Promise<{ url: string } | 'cancelled' | null> {
  const copy = currentCopy(getCanvasImageUploadCopy);
  const userSignal = untilUserChange();
  try {
    const picked = await pickPhotos({ quality: 0.85 });
    if (picked === 'refused') return refuse(copy.photoAccessNeeded, copy.photoAccessDescription);
    const [photo] = picked;
    if (!photo) return 'cancelled';
    if (!signedInUserId()) return refuse(copy.signInRequired, copy.signInDescription);

    // The picker reports the size from before the image was compressed.
    const size = await getFileSize(photo.uri);
    if (size === null) throw new Error('The picked image can’t be read');
    if (size > CANVAS_IMAGE_MAX_BYTES) return refuse(copy.imageTooLarge, copy.imageTooLargeDescription);
    const mimeType = photo.mimeType || inferMimeFromUri(photo.uri);
    const { buffer } = await readFileBytes(photo.uri);
    if (userSignal.aborted) return null;
    const name = `pasted:${Date.now()}`;
    void storePicture(name, `data:${mimeType};base64,${bytesToBase64(buffer)}`);
    return { url: name };
  } catch (error) {
    if (userSignal.aborted) return null;
    console.error('[canvas] image upload failed', error);
    const { title, description } = currentCopy(getSafeErrorCopy);
    return refuse(title, description);
  }
}
