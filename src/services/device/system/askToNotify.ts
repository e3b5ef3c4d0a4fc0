import { requestNotificationPermissionsAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { inSystemWindow } from '../screen/systemWindows';

/**
 * On Android, recording or sharing in the background requires a notification, for which the user must give permission
 * since Android 13.
 */
export const askToNotify = async () =>
  Platform.OS !== 'android' ||
  Number(Platform.Version) < 33 ||
  (await inSystemWindow(requestNotificationPermissionsAsync())).granted;
