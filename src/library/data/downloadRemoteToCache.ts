import { downloadFile } from '@/services/device/files/downloads';
import { mediaDownloadSource } from '@/services/links/links';
import { buildAttachmentFilename } from './fileNames';

/** Gives each download a folder of its own, so that files with the same name don't overwrite each other. */
export async function downloadIntoNewFolder(url: string, name: string) {
  const folder = `dl_${Date.now()}_${Math.floor(Math.random() * 1e6)}`;
  return downloadFile(await mediaDownloadSource(url), name, { folder });
}

/** Returns the URI of a copy on the device, which the caller has to delete. */
export const downloadRemoteToCache = async (url: string, name: string) =>
  (await downloadIntoNewFolder(url, buildAttachmentFilename(name))).uri;
