import type { FileToSend } from './fileTransfer.types';

export type LocalFile = FileToSend & { size: number };

/** A place in the app's cache, which the system may clear. In browsers, it ends with the page and has no folders. */
export type CachePlace = { name: string; folder?: string };

/** Replaces a file of the same name. `copyOf` is the address of another file. */
export type WriteCacheFile = (
  place: CachePlace & { mimeType: string },
  content: { text: string } | { base64: string } | { copyOf: string },
) => Promise<LocalFile>;

/** Replaces a file of the same name. In browsers, the file ends with the page. */
export type WriteDocumentFile = (
  file: { name: string; mimeType: string },
  text: string,
) => Promise<LocalFile>;

/**
 * Moves a file to a path such as "meeting-chunks/1f3a/00000.m4a", where it survives a restart or a reload. If this
 * fails, the file stays where it was.
 *
 * The returned address may be stored. For pictures and players, pass it to `systemAddress`.
 */
export type KeepFile = (uri: string, path: string) => Promise<string>;

/** Returns a kept file's address for players and the share sheet, and any other address unchanged. */
export type SystemAddress = (uri: string) => Promise<string>;

export type ReadFileBytes = (uri: string, length?: number) => Promise<Uint8Array<ArrayBuffer>>;

/** Resolves to null if the size is unknown or the file doesn't exist. */
export type GetFileSize = (uri: string) => Promise<number | null>;

/** Does nothing if the file no longer exists. */
export type DeleteFile = (uri: string) => Promise<void>;

/** Whether the file is in the app's cache or temporary folder. Addresses from outside the app must pass this check. */
export type IsTemporaryFile = (uri: string) => boolean;
