import { requestNotificationPermissionsAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { delayModalsDuring } from '../screen/systemWindows';

/**
 * On Android, recording or sharing in the background requires a notification, and since version 13 (API 33) the user's
 * permission for it.
 */
export const requestNotificationPermission = async () =>
  Platform.OS !== 'android' ||
  Number(Platform.Version) < 33 ||
  (await delayModalsDuring(requestNotificationPermissionsAsync())).granted;
