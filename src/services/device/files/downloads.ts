import { File, Paths } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import { delayModalsDuring, inShareSheet } from '../screen/systemWindows';
import type {
  CanShareFiles,
  DeleteDownload,
  DownloadFile,
  ShareFile,
  ShareLink,
  ShareText,
} from './downloads.types';
import { placeInCache } from './phoneFiles';

export const downloadFile: DownloadFile = async ({ uri, headers }, name, { folder, signal } = {}) => {
  const target = placeInCache({ name, folder });
  try {
    // Waits a minute for a silent connection. On Android, `downloadFileAsync` gives up after ten seconds.
    await File.createDownloadTask(uri, target, {
      headers,
      signal,
      sessionType: 'foreground',
    }).downloadAsync();
    return { uri: target.uri, name, mimeType: target.type };
  } catch (error) {
    // Android writes directly to the target, so a failed download leaves a partial file.
    deleteDownload(target);
    throw error;
  }
};

/** Files shared on Android. The other app may still be reading them, so only the system deletes them. */
const sharedFiles = new Set<string>();

export const deleteDownload: DeleteDownload = ({ uri }) => {
  if (sharedFiles.delete(uri)) return;
  try {
    const file = new File(uri);
    if (file.exists) file.delete();
    const folder = file.parentDirectory;
    const isInSubfolder = uri.slice(Paths.cache.uri.length).includes('/');
    if (isInSubfolder && folder.list().length === 0) folder.delete();
  } catch {
    // The file is in the cache, which the system clears anyway.
  }
};

export const canShareFiles: CanShareFiles = () => isAvailableAsync();

export const shareFile: ShareFile = async (file, { mimeType = file.mimeType, uti, title } = {}) => {
  if (!(await canShareFiles())) return false;
  await delayModalsDuring(
    shareAsync(file.uri, { mimeType: mimeType || undefined, UTI: uti, dialogTitle: title }),
  );
  if (Platform.OS === 'android') sharedFiles.add(file.uri);
  return true;
};

export const shareText: ShareText = async (message, title) => {
  await inShareSheet(Share.share({ message, title }));
};

export const shareLink: ShareLink = async (link) => {
  // iOS shares the message and the URL as two items, so a message that is only the link would repeat it.
  const { message, url, title } = link;
  await inShareSheet(Share.share(Platform.OS === 'ios' && url === message ? { url, title } : link));
  return 'offered';
};
