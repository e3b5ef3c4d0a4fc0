import { Directory, File, Paths } from 'expo-file-system';
import { utf8Prefix } from '@/services/shorten';
import { keptPath } from './keptAddress';
import type { CachePlace } from './localFiles.types';

/** The address under which the system knows a file today. */
export function systemUri(uri: string) {
  const path = keptPath(uri);
  return path === null ? uri : new File(Paths.document, path).uri;
}

export const fileAt = (uri: string) => new File(systemUri(uri));

/** In bytes, of which a Hindi letter takes three. The system refuses a file with a longer one. */
const LONGEST_NAME = 255;

/** Names come from outside: none leads out of its folder. A long one keeps its ending. */
function oneStep(name: string) {
  const safe = name.replace(/[/\\]|^\.{0,2}$/g, '_');
  const [ending = ''] = /\.\w{1,10}$/.exec(safe) ?? [];
  return utf8Prefix(safe.slice(0, safe.length - ending.length), LONGEST_NAME - ending.length) + ending;
}

/** The package leaves these three as they are, and Android refuses an address with them. */
const addressIn = (folder: Directory, name: string) =>
  Paths.join(folder, oneStep(name)).replace(/[[\]|]/g, encodeURIComponent);

/** Its folder is made; the file itself is not. */
export function placeInCache({ name, folder }: CachePlace) {
  if (!folder) return new File(addressIn(Paths.cache, name));
  const directory = new Directory(addressIn(Paths.cache, folder));
  directory.create({ intermediates: true, idempotent: true });
  return new File(addressIn(directory, name));
}
