import type { FileToSend } from './fileTransfer.types';

export type LocalFile = FileToSend & { size: number };

/** In the app's cache, which the system may empty. A browser's ends with the page, and has no folders. */
export type CachePlace = { name: string; folder?: string };

/** Replaces a file of the same name. */
export type WriteCacheFile = (
  place: CachePlace & { mimeType: string },
  content: { text: string } | { base64: string } | { copyOf: string },
) => Promise<LocalFile>;

/** Into the app's documents, in place of a file of the same name. A browser holds it only as long as the page. */
export type WriteDocumentFile = (
  file: { name: string; mimeType: string },
  text: string,
) => Promise<LocalFile>;

/**
 * Moves a file to where it outlives the app, or a reload of the page: `path` is like
 * "meeting-chunks/1f3a/00000.m4a". The address it gives may be stored. This folder's functions take
 * it (uploads too); pictures and players need its `systemAddress`. After a failure the file is still where it was.
 */
export type KeepFile = (uri: string, path: string) => Promise<string>;

/** The address by which players and the share sheet find a kept file. Any other address stays as it is. */
export type SystemAddress = (uri: string) => Promise<string>;

/** All of the file, or only its first `length` bytes. */
export type ReadFileBytes = (uri: string, length?: number) => Promise<Uint8Array<ArrayBuffer>>;

/** Null when there is no such file, or the system won't tell. */
export type GetFileSize = (uri: string) => Promise<number | null>;

/** That the file is gone already is no failure. */
export type DeleteFile = (uri: string) => Promise<void>;

/** It lies in the app's cache or temporary folder. An address from outside must name nothing else. */
export type IsTemporaryFile = (uri: string) => boolean;
