import { getFileSize } from '@/services/device/files/localFiles';
import {
  MAX_RECORDING_UPLOAD_SIZE_BYTES,
  MAX_RECORDING_UPLOAD_SIZE_MB,
} from '@/services/device/media/speech';

export const formatMegabytes = (bytes: number) => (bytes / 1024 / 1024).toFixed(1);

export const recordingTooLarge = (size = '') =>
  `Recording file is too large${size}. Maximum size is ${MAX_RECORDING_UPLOAD_SIZE_MB}MB.`;

/** Returns the size of a file that may be uploaded, or null if it is unknown. */
export async function assertRecordingFileSizeWithinLimit(uri: string): Promise<number | null> {
  const size = await getFileSize(uri);
  if (size !== null && size > MAX_RECORDING_UPLOAD_SIZE_BYTES) {
    throw new Error(recordingTooLarge(` (${formatMegabytes(size)}MB)`));
  }
  return size;
}
