import type { FileToSend } from './fileTransfer.types';

export type LocalFile = FileToSend & { size: number };

/**
 * A place in the app's cache, which the system may clear. In browsers it lasts as long as the page, and has no folders.
 */
export type CachePlace = { name: string; folder?: string };

/** Writes a file into the cache, replacing one of the same name. `copyOf` is the address of another file. */
export type WriteCacheFile = (
  place: CachePlace & { mimeType: string },
  content: { text: string } | { base64: string } | { copyOf: string },
) => Promise<LocalFile>;

/** Writes a file into the app's documents, replacing one of the same name. In browsers, it ends with the page. */
export type WriteDocumentFile = (
  file: { name: string; mimeType: string },
  text: string,
) => Promise<LocalFile>;

/**
 * Moves a file to a path such as "meeting-chunks/1f3a/00000.m4a", where it survives a restart or a reload. If this
 * fails, the file stays where it was.
 *
 * The returned address may be stored. The functions in this folder accept it. For pictures and players, pass it to
 * `systemAddress`.
 */
export type KeepFile = (uri: string, path: string) => Promise<string>;

/** Returns the address at which players and the share sheet find a kept file, and any other address unchanged. */
export type SystemAddress = (uri: string) => Promise<string>;

export type ReadFileBytes = (uri: string, length?: number) => Promise<Uint8Array<ArrayBuffer>>;

/** Resolves to null if the file doesn't exist or the system doesn't tell its size. */
export type GetFileSize = (uri: string) => Promise<number | null>;

/** Does nothing if the file no longer exists. */
export type DeleteFile = (uri: string) => Promise<void>;

/**
 * Whether the file is in the app's cache or temporary folder. Addresses from outside the app must pass this check, so
 * that they lead to no other file.
 */
export type IsTemporaryFile = (uri: string) => boolean;
