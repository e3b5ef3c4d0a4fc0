import { downloadFile } from '@/services/device/files/downloads';
import { mediaDownloadSource } from '@/services/links/links';
import { buildAttachmentFilename } from './fileNames';

/** Each download has a folder of its own, so that files of one name never meet. */
export async function downloadIntoNewFolder(url: string, name: string) {
  const folder = `dl_${Date.now()}_${Math.floor(Math.random() * 1e6)}`;
  return downloadFile(await mediaDownloadSource(url), name, { folder });
}

/** The address of a copy on the device, which is the caller's from then on. */
export const downloadRemoteToCache = async (url: string, name: string) =>
  (await downloadIntoNewFolder(url, buildAttachmentFilename(name))).uri;
