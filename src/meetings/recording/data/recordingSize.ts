import { getFileSize } from '@/services/device/files/localFiles';
import {
  MAX_RECORDING_UPLOAD_SIZE_BYTES,
  MAX_RECORDING_UPLOAD_SIZE_MB,
} from '@/services/device/media/speech';

export const formatMegabytes = (bytes: number) => (bytes / 1024 / 1024).toFixed(1);

export const recordingTooLarge = (size = '') =>
  `Recording file is too large${size}. Maximum size is ${MAX_RECORDING_UPLOAD_SIZE_MB}MB.`;

/** Throws if the file is too large. Returns its size in bytes, or null if unknown. */
export async function assertRecordingFileSizeWithinLimit(uri: string): Promise<number | null> {
  const size = await getFileSize(uri);
  if (size !== null && size > MAX_RECORDING_UPLOAD_SIZE_BYTES) {
    throw new Error(recordingTooLarge(` (${formatMegabytes(size)}MB)`));
  }
  return size;
}
