/*
 * Reads, writes and moves files on phones through expo-file-system. New content goes into the
 * cache or to a kept address, and `keepFile` moves a file from the first to the second. Addresses
 * are turned into files by `fileAt`, so the functions for reading, measuring and deleting take
 * kept and system addresses alike.
 */
import { FileMode, Paths } from 'expo-file-system';
import { isInFolder } from './isInFolder';
import { keptAddress } from './keptAddress';
import type {
  DeleteFile,
  GetFileSize,
  IsTemporaryFile,
  KeepFile,
  ReadFileBytes,
  SystemAddress,
  WriteCacheFile,
  WriteDocumentFile,
} from './localFiles.types';
import { fileAt, placeInCache, systemUri } from './phoneFiles';

// A file that `keepFile` has stored survives a restart at the same address, such as "kept:outgoing/1/0".

export const writeCacheFile: WriteCacheFile = async (place, content) => {
  const file = placeInCache(place);
  // This comes before the source is read, so `copyOf` must name a different file.
  if (file.exists) file.delete();
  if ('text' in content) file.write(content.text);
  else if ('base64' in content) file.write(content.base64, { encoding: 'base64' });
  else {
    const source = fileAt(content.copyOf);
    // Some files from other apps can be read but not copied.
    await source.copy(file).catch(async (copyError) => {
      // If reading fails too, the caller gets the error of the copy, not that of the second
      // attempt.
      file.write(await source.bytes().catch(() => Promise.reject(copyError)));
    });
  }
  return { uri: file.uri, name: place.name, mimeType: place.mimeType, size: file.size };
};

export const writeDocumentFile: WriteDocumentFile = async ({ name, mimeType }, text) => {
  const file = fileAt(keptAddress(name));
  if (file.exists) file.delete();
  file.write(text);
  return { uri: file.uri, name, mimeType, size: file.size };
};

export const keepFile: KeepFile = async (uri, path) => {
  // Throws for a path with an empty, "." or ".." part, before a folder is created or the file
  // moves.
  const address = keptAddress(path);
  const target = fileAt(address);
  target.parentDirectory.create({ intermediates: true, idempotent: true });
  await fileAt(uri).move(target, { overwrite: true });
  return address;
};

export const systemAddress: SystemAddress = async (uri) => systemUri(uri);

export const readFileBytes: ReadFileBytes = async (uri, length) => {
  if (length === undefined) return fileAt(uri).bytes();
  const handle = fileAt(uri).open(FileMode.ReadOnly);
  // The handle must be closed even if reading fails.
  try {
    return handle.readBytes(length);
  } finally {
    handle.close();
  }
};

export const getFileSize: GetFileSize = async (uri) => {
  try {
    const file = fileAt(uri);
    return file.exists ? file.size : null;
  } catch {
    return null;
  }
};

export const deleteFile: DeleteFile = async (uri) => {
  const file = fileAt(uri);
  if (file.exists) file.delete();
};

export const isTemporaryFile: IsTemporaryFile = (uri) => {
  // A cache at ".../Library/Caches/" gives ".../tmp". Without that ending, the address stays the
  // same and the second check just repeats the first.
  const cache = Paths.cache.uri;
  // iOS also has a temporary folder outside the cache.
  return isInFolder(uri, cache) || isInFolder(uri, cache.replace(/Library\/Caches\/?$/, 'tmp'));
};
