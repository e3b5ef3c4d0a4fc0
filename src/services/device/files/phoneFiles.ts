import { Directory, File, Paths } from 'expo-file-system';
import { keptPath } from './keptAddress';
import type { CachePlace } from './localFiles.types';

/** The address under which the system knows a file today. */
export function systemUri(uri: string) {
  const path = keptPath(uri);
  return path === null ? uri : new File(Paths.document, path).uri;
}

export const fileAt = (uri: string) => new File(systemUri(uri));

/** Names come from outside: none leads out of its folder. */
const oneStep = (name: string) => name.replace(/[/\\]|^\.{0,2}$/g, '_');

/** Its folder is made; the file itself is not. */
export function placeInCache({ name, folder }: CachePlace) {
  if (!folder) return new File(Paths.cache, oneStep(name));
  const directory = new Directory(Paths.cache, oneStep(folder));
  directory.create({ intermediates: true, idempotent: true });
  return new File(directory, oneStep(name));
}
