/*
 * Downloads a package into the cache, reports progress, and hands the file to Android's installer.
 * Without the launcher module or a cache folder, or if a later step fails, the address opens in
 * the browser instead.
 */
import * as FileSystem from 'expo-file-system/legacy';
import { Linking } from 'react-native';
import type { InstallApkUpdate } from './packageInstaller.types';

const GRANT_READ_PERMISSION = 1;

function findActivityLauncher() {
  try {
    // Loaded here and not at the top, so that a build without the module gets null instead of
    // failing on import.
    return require('expo-intent-launcher') as typeof import('expo-intent-launcher');
  } catch {
    return null;
  }
}

/** Downloads an Android package and opens it in the system's installer, which checks its signature. */
export const installApkUpdate: InstallApkUpdate = async (url, onProgress) => {
  const openInBrowser = () => Linking.openURL(url).then(() => 'browser' as const);
  const launcher = findActivityLauncher();
  if (!launcher || !FileSystem.cacheDirectory) return openInBrowser();

  try {
    const target = `${FileSystem.cacheDirectory}marrowtide-update.apk`;
    await FileSystem.deleteAsync(target, { idempotent: true });
    const download = FileSystem.createDownloadResumable(url, target, {}, (progress) => {
      const { totalBytesWritten, totalBytesExpectedToWrite } = progress;
      // The total may be unknown, and then no progress is reported. With 5 of 20 MB written, this
      // passes 0.25.
      if (totalBytesExpectedToWrite > 0) onProgress(totalBytesWritten / totalBytesExpectedToWrite);
    });
    const result = await download.downloadAsync();
    // An error status doesn't make the download throw, so its error page would otherwise be opened
    // as a package.
    if (!result || result.status < 200 || result.status > 299) {
      throw new Error(`APK download failed (${result?.status ?? 'no result'})`);
    }
    // The installer is another app, so it needs a `content:` address and the permission to read
    // it.
    await launcher.startActivityAsync('android.intent.action.VIEW', {
      data: await FileSystem.getContentUriAsync(target),
      flags: GRANT_READ_PERMISSION,
      type: 'application/vnd.android.package-archive',
    });
    return 'installer';
  } catch {
    return openInBrowser();
  }
};
