import { copyText } from '../system/clipboard';
import { isApplePhoneOrPad, readBlob, safeBlobUrl } from './browserFiles';
import type {
  CanShareFiles,
  DeleteDownload,
  DownloadFile,
  ShareFile,
  ShareLink,
  ShareText,
} from './downloads.types';

export const downloadFile: DownloadFile = async ({ uri, headers }, name, { signal } = {}) => {
  const response = await fetch(uri, { headers, signal });
  if (!response.ok) throw new Error(`The download was answered with ${response.status}`);
  const bytes = await response.blob();
  return {
    uri: await safeBlobUrl(bytes),
    name,
    mimeType: bytes.type,
  };
};

/** A deleted file remains this long, as the browser may still be saving it. */
const KEEP_MS = 60_000;

export const deleteDownload: DeleteDownload = ({ uri }) => {
  setTimeout(() => URL.revokeObjectURL(uri), KEEP_MS);
};

export const canShareFiles: CanShareFiles = async () => true;

export const shareFile: ShareFile = async (file, { mimeType = file.mimeType, title, isForOthers } = {}) => {
  const bytes = await readBlob(file.uri);
  const shared = { files: [new File([bytes], file.name, { type: mimeType })], title };
  // The share sheet of iPhones and iPads can also save the file. Elsewhere, it only offers other apps.
  const prefersShareSheet = isForOthers || isApplePhoneOrPad();
  if (!prefersShareSheet || !navigator.canShare?.(shared)) return saveToDisk(file);
  try {
    await navigator.share(shared);
  } catch (error) {
    // Browsers open the share sheet only shortly after a press, but a download may take longer.
    if (error instanceof DOMException && error.name === 'NotAllowedError') return saveToDisk(file);
    if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
  }
  return true;
};

export const shareText: ShareText = async (text, title) => {
  try {
    await navigator.share({ text, title });
  } catch (error) {
    if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
  }
};

export const shareLink: ShareLink = async ({ message, title }) => {
  try {
    await shareText(message, title);
    return 'offered';
  } catch {
    await copyText(message);
    return 'copied';
  }
};

export function saveToDisk({ uri, name }: { uri: string; name: string }) {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
  return true;
}
