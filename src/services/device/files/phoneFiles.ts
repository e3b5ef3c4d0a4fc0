import { Directory, File, Paths } from 'expo-file-system';
import { utf8Prefix } from '@/services/shorten';
import { keptPath } from './keptAddress';
import type { CachePlace } from './localFiles.types';

/** The system's address for a "kept:" file may change when the app is updated. */
export function systemUri(uri: string) {
  const path = keptPath(uri);
  return path === null ? uri : new File(Paths.document, path).uri;
}

export const fileAt = (uri: string) => new File(systemUri(uri));

/** In bytes; a Hindi letter takes three. The system refuses files with longer names. */
const MAX_NAME_BYTES = 255;

/**
 * Makes a name from outside the app safe: it can't lead to another folder (".." becomes "_"), and a long one is cut
 * before its extension.
 */
function safeFileName(name: string) {
  const safe = name.replace(/[/\\]|^\.{0,2}$/g, '_');
  const [extension = ''] = /\.\w{1,10}$/.exec(safe) ?? [];
  return (
    utf8Prefix(safe.slice(0, safe.length - extension.length), MAX_NAME_BYTES - extension.length) + extension
  );
}

/** Android refuses addresses with "[", "]" or "|", which `Paths.join` doesn't encode. */
const addressIn = (folder: Directory, name: string) =>
  Paths.join(folder, safeFileName(name)).replace(/[[\]|]/g, encodeURIComponent);

/** Creates the folder, but not the file. */
export function placeInCache({ name, folder }: CachePlace) {
  if (!folder) return new File(addressIn(Paths.cache, name));
  const directory = new Directory(addressIn(Paths.cache, folder));
  directory.create({ intermediates: true, idempotent: true });
  return new File(addressIn(directory, name));
}
