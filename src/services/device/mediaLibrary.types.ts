import type { DownloadedFile } from './downloads.types';

/**
 * "saved": among the device's pictures. "downloaded": the browser took it, and shows where it is.
 * "refused": the user doesn't allow it.
 */
export type SaveImage = (file: DownloadedFile) => Promise<'saved' | 'downloaded' | 'refused'>;

/** False when the user doesn't allow it, or when this device keeps no sounds there. */
export type SaveSound = (file: DownloadedFile) => Promise<boolean>;
