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

/** Its folder is made; the file itself is not. */
export function placeInCache({ name, folder }: CachePlace) {
  if (!folder) return new File(Paths.cache, oneStep(name));
  const directory = new Directory(Paths.cache, oneStep(folder));
  directory.create({ intermediates: true, idempotent: true });
  return new File(directory, oneStep(name));
}
