import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { fileAt } from '../files/phoneFiles';
import type { JpegOptions, ToJpegBase64, ToJpegFile } from './jpeg.types';

/** Most browsers can't decode it. */
export const decodesHeic = true;

export const toJpegFile: ToJpegFile = async (uri, options) => {
  const file = await saveAsJpeg(uri, options);
  return { uri: file.uri, size: file.size };
};

export const toJpegBase64: ToJpegBase64 = async (uri, options) => {
  const file = await saveAsJpeg(uri, options);
  return file.base64().finally(() => file.delete());
};

/**
 * Releases the decoded photo immediately, because the garbage collector doesn't know that it takes tens of megabytes.
 */
async function saveAsJpeg(uri: string, { quality, width }: JpegOptions) {
  const context = ImageManipulator.manipulate(uri);
  if (width) context.resize({ width });
  const image = await context.renderAsync().finally(() => context.release());
  const saved = await image
    .saveAsync({ format: SaveFormat.JPEG, compress: quality })
    .finally(() => image.release());
  return fileAt(saved.uri);
}
