import { downloadRemoteToCache } from '@/library/data/downloadRemoteToCache';

/** Whether the file comes from the library, and hasn't been downloaded yet. */
export const isOnWeb = ({ uri }: { uri: string }) => /^https?:/i.test(uri);

/** Whether the file has to be downloaded. That isn't needed if the service already has it as an upload. */
export const isToFetch = (file: { uri: string; uploaded?: object }) => isOnWeb(file) && !file.uploaded;

/** The address of each file's copy, by the file's URL. */
const copies = new Map<string, Promise<string>>();

/** Downloads a file only once, whether the composer that shows it or the upload needs it first. */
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
