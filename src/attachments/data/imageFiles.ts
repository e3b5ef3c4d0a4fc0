/*
 * Turns pasted images into attachments backed by files in the cache. Clipboard data and file
 * addresses enter through separate functions, which check format or size first and then share
 * `storePastedImage`. Bad input throws, and the callers in `attachmentSources` turn that into
 * alerts or skip the file.
 */
import { getFileSize, writeCacheFile } from '@/services/device/files/localFiles';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { newAttachmentId, randomSuffix } from './attachmentTray';
import type { PendingAttachment } from './pendingAttachment';
import { getUploadLimit, toWholeMb } from './uploadLimits';

const { maxBytes: MAX_PASTED_IMAGE_BYTES } = getUploadLimit('', 'image/png');
export const MAX_PASTED_IMAGE_MB = toWholeMb(MAX_PASTED_IMAGE_BYTES);
const PASTED_IMAGE_DIR_NAME = 'pasted-images';

/**
 * `IMG.HEIC` gives `image/heic`; a name without a listed extension gives `image/jpeg`.
 */
export const inferImageMimeType = (nameOrUri: string) =>
  `image/${/\.(heic|heif|png|gif|webp)$/.exec(nameOrUri.toLowerCase())?.[1] ?? 'jpeg'}`;

const normalizeJpegType = (mimeType: string) => mimeType.replace(/^image\/jpg$/i, 'image/jpeg');

function checkImageSize(size: number | undefined) {
  if (size !== undefined && size > MAX_PASTED_IMAGE_BYTES)
    throw new Error(`Pasted image is too large (max ${MAX_PASTED_IMAGE_MB}MB).`);
}

async function storePastedImage(
  baseName: string,
  mimeType: string,
  content: { base64: string } | { copyOf: string },
): Promise<PendingAttachment> {
  // Pasted images share one folder, so the random suffix keeps equal names apart.
  const name = `${baseName}-${randomSuffix()}.${mimeType === 'image/jpeg' ? 'jpg' : 'png'}`;
  const file = await writeCacheFile({ name, mimeType, folder: PASTED_IMAGE_DIR_NAME }, content);
  return { ...file, id: newAttachmentId('paste-img'), type: 'image' };
}

export async function createAttachmentFromPastedImage(dataUri: string) {
  const [prefix = '', type] = /^data:(image\/(?:png|jpe?g));base64,/i.exec(dataUri) ?? [];
  const payload = dataUri.slice(prefix.length);
  // Also refuses a payload with line breaks; other whitespace is removed below.
  if (!type || !payload || /[\r\n]/.test(payload))
    throw new Error('Clipboard image data was not a supported PNG or JPEG image.');

  const base64 = payload.replace(/\s/g, '');
  // Every four characters of Base64 are three bytes. "=" at the end is only padding.
  const padding = base64.endsWith('==') ? 2 : base64.endsWith('=') ? 1 : 0;
  // Eight characters ending in "==" give 6 - 2 = 4 bytes, so the limit is checked without
  // decoding.
  checkImageSize(Math.floor((base64.length * 3) / 4) - padding);
  return storePastedImage(`pasted-image-${Date.now()}`, normalizeJpegType(type.toLowerCase()), { base64 });
}

/** Copies the file, because the app from which it was pasted may delete it. */
export async function createAttachmentFromPastedFileUri({ uri, name, mimeType, size }: PickedPhoto) {
  if (!uri) throw new Error('Pasted item is missing a file URI.');
  // The measured size takes precedence over the one that the picker reported.
  checkImageSize((await getFileSize(uri)) ?? size);
  // `my photo` becomes `my_photo`, so separators such as "/" can't end up in the file name.
  const baseName = name ? name.replace(/[^\w.-]/g, '_').slice(0, 40) : `pasted-image-${Date.now()}`;
  return storePastedImage(baseName, normalizeJpegType(mimeType ?? inferImageMimeType(name || uri)), {
    copyOf: uri,
  });
}
