import type { DownloadedFile } from '../files/downloads.types';

/**
 * Adds a file to the device's media library. "downloaded": a browser has saved the file instead. "refused": the user
 * doesn't allow it, or the library doesn't take such files.
 */
export type SaveToLibrary = (
  file: DownloadedFile,
  options?: {
    /** The album for a picture or video. Only used if the user has already allowed full access. */
    album?: string;
  },
) => Promise<'saved' | 'downloaded' | 'refused'>;
