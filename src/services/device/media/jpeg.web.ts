/*
 * Reads the picture at a URI, redraws it as a JPEG, and returns that either as a blob URL with its
 * size in bytes or as base64.
 */
import { readBlob, safeBlobUrl, toBase64 } from '../files/browserFiles';
import { drawAsJpeg } from './browserImages';
import type { ToJpegBase64, ToJpegFile } from './jpeg.types';

/** Safari is the only browser that does. */
export const decodesHeic = false;

export const toJpegFile: ToJpegFile = async (uri, options) => {
  const jpeg = await drawAsJpeg(await readBlob(uri), options);
  return { uri: await safeBlobUrl(jpeg), size: jpeg.size };
};

export const toJpegBase64: ToJpegBase64 = async (uri, options) =>
  toBase64(await drawAsJpeg(await readBlob(uri), options));
