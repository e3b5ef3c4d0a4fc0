import { File, Paths } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import type { DeleteDownload, DownloadFile, ShareFile, ShareText } from './downloads.types';

export const downloadFile: DownloadFile = async ({ uri, headers }, name) => {
  const file = await File.downloadFileAsync(uri, new File(Paths.cache, name), { headers, idempotent: true });
  return { uri: file.uri, name, mimeType: file.type };
};

export const deleteDownload: DeleteDownload = ({ uri }) => {
  try {
    const file = new File(uri);
    if (file.exists) file.delete();
  } catch {
    // It lies in the cache, which the system empties.
  }
};

export const shareFile: ShareFile = async (file, { mimeType = file.mimeType, uti, title } = {}) => {
  if (!(await isAvailableAsync())) return false;
  await shareAsync(file.uri, { mimeType: mimeType || undefined, UTI: uti, dialogTitle: title });
  return true;
};

export const shareText: ShareText = async (message, title) => {
  await Share.share({ message, title });
};
