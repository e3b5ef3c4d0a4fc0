import { nativeBuildVersion } from 'expo-application';
import { modelName } from 'expo-device';
import { Platform } from 'react-native';

export const appInfo = {
  /** The build number that is compared with the minimum set by the service. Only Android has one. */
  androidBuildCode: Platform.OS === 'android' ? nativeBuildVersion : null,
  deviceName: modelName || 'Android device',
};
