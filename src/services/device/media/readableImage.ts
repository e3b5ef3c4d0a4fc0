import { currentCopy } from '@/i18n/copy';
import { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { showAlert } from '@/services/alerts';
import { readFileBytes } from '../files/localFiles';
import type { PickedPhoto } from '../files/pickers.types';
import { HEIF_HEADER_BYTES, needsJpegTranscode, toJpegFilename } from './heif';
import { toJpegFile } from './jpeg';

const JPEG_QUALITY = 0.8;

export class HeicTranscodeError extends Error {
  override name = 'HeicTranscodeError';

  constructor(
    readonly filename: string,
    cause: unknown,
  ) {
    super(`Could not convert "${filename}" to JPEG`, { cause });
  }
}

const isJpeg = (header: Uint8Array | null) =>
  [0xff, 0xd8, 0xff].every((byte, place) => header?.[place] === byte);

/**
 * Corrects the name and type of a JPEG. Android's picker converts most photos, but reports the original's name and
 * type.
 */
function withJpegName<Image extends PickedPhoto>(image: Image): Image {
  const { name = '', mimeType = '' } = image;
  const hasOtherExtension = /\.(?:avif|bmp|gif|hei[cf]|hif|png|tiff?|webp)$/i.test(name);
  if (!hasOtherExtension && /^image\/jpe?g$/i.test(mimeType)) return image;
  return { ...image, mimeType: 'image/jpeg', ...(hasOtherExtension && { name: toJpegFilename(name) }) };
}

/**
 * Converts a HEIF photo to JPEG, because not every model reads HEIF. Otherwise, only corrects the name and type of a
 * JPEG.
 */
export async function ensureJpegImage<Image extends PickedPhoto>(image: Image): Promise<Image> {
  const { uri, name = '', mimeType = '' } = image;
  const header = await readFileBytes(uri, HEIF_HEADER_BYTES).catch(() => null);
  if (isJpeg(header)) return withJpegName(image);
  if (!needsJpegTranscode(header, mimeType, name)) return image;
  const jpeg = await toJpegFile(uri, { quality: JPEG_QUALITY }).catch((error) => {
    throw new HeicTranscodeError(name, error);
  });
  return { ...image, ...jpeg, name: toJpegFilename(name), mimeType: 'image/jpeg' };
}

/**
 * Converts HEIF photos one after the other, because each takes tens of megabytes. Tells the user which ones can't be
 * converted, and leaves them out.
 */
export async function convertHeifPhotos<Image extends PickedPhoto>(images: Image[]) {
  const readable: Image[] = [];
  const unreadable: string[] = [];
  for (const image of images) {
    const jpeg = await ensureJpegImage(image).catch((error) => {
      console.warn('[Pickers] HEIC conversion failed:', error);
    });
    if (jpeg) readable.push(jpeg);
    else unreadable.push(image.name ?? '');
  }
  const { unsupportedTitle, heicMessage } = currentCopy(getUploadMediaCopy).upload;
  if (unreadable.length > 0)
    showAlert(unsupportedTitle, [heicMessage, unreadable.join('\n')].filter(Boolean).join('\n\n'));
  return readable;
}
