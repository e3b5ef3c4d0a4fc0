import type { DownloadedFile } from '../files/downloads.types';

/**
 * Adds a file to the device's own collection. "downloaded": the browser took it, and shows where it
 * is. "refused": the user doesn't allow it, or the device collects nothing of the kind.
 */
export type SaveToLibrary = (
  file: DownloadedFile,
  options?: {
    /** Pictures and videos are filed there, where the user has allowed that already. */ album?: string;
  },
) => Promise<'saved' | 'downloaded' | 'refused'>;
