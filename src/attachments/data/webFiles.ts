import { downloadRemoteToCache } from '@/library/data/downloadRemoteToCache';

/** A file that the library has handed over, until it has been fetched. */
export const isOnWeb = ({ uri }: { uri: string }) => /^https?:/i.test(uri);

/** Nobody needs the bytes of one that the service has already. */
export const isToFetch = (file: { uri: string; uploaded?: object }) => isOnWeb(file) && !file.uploaded;

/** By the address of the file: the address of its copy. */
const copies = new Map<string, Promise<string>>();

/** Fetches it once, whoever asks first: the composer that shows it, or the upload that needs it. */
export async function bringToDevice<File extends { uri: string; name?: string }>(file: File): Promise<File> {
  if (!isOnWeb(file)) return file;
  const { uri, name = '' } = file;
  const copy = copies.get(uri) ?? downloadRemoteToCache(uri, name);
  copies.set(uri, copy);
  try {
    return { ...file, uri: await copy };
  } catch (error) {
    copies.delete(uri);
    throw error;
  }
}
