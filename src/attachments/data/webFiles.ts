import { downloadRemoteToCache } from '@/library/data/downloadRemoteToCache';

/** A file from the library is on the web until it is downloaded. */
export const isOnWeb = ({ uri }: { uri: string }) => /^https?:/i.test(uri);

/** The service already has a file that is `uploaded`. */
export const needsDownload = (file: { uri: string; uploaded?: object }) => isOnWeb(file) && !file.uploaded;

/** The address of each downloaded copy, by the file's URL. */
const copies = new Map<string, Promise<string>>();

/** The composer and the upload both call this, but the file is downloaded only once. */
export async function downloadIfNeeded<File extends { uri: string; name?: string }>(
  file: File,
): Promise<File> {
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
