import { requestNotificationPermissionsAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { delayModalsDuring } from '../screen/systemWindows';

/**
 * On Android, background recording and sharing require a notification. Since version 13 (API 33), the user must allow
 * it.
 */
export const requestNotificationPermission = async () =>
  Platform.OS !== 'android' ||
  Number(Platform.Version) < 33 ||
  (await delayModalsDuring(requestNotificationPermissionsAsync())).granted;
