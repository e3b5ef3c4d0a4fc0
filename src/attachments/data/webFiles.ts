import { downloadRemoteToCache } from '@/library/data/downloadRemoteToCache';

/** Whether the file is still on the web, such as one from the library before it is downloaded. */
export const isOnWeb = ({ uri }: { uri: string }) => /^https?:/i.test(uri);

/** A file that is `uploaded` needs no download, because the service already has it. */
export const needsDownload = (file: { uri: string; uploaded?: object }) => isOnWeb(file) && !file.uploaded;

/** The address of each downloaded copy, by the file's URL. */
const copies = new Map<string, Promise<string>>();

/**
 * Downloads a library file to the device. The composer and the upload both call this, but it is downloaded only once.
 */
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
