import { requestNotificationPermissionsAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { inSystemWindow } from '../screen/systemWindows';

/** Android records and shares in the background under a notification, which needs leave since version 13. */
export const askToNotify = async () =>
  Platform.OS !== 'android' ||
  Number(Platform.Version) < 33 ||
  (await inSystemWindow(requestNotificationPermissionsAsync())).granted;
