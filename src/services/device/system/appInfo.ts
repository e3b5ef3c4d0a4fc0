import { nativeBuildVersion } from 'expo-application';
import { modelName } from 'expo-device';
import { Platform } from 'react-native';

export const appInfo = {
  /** The build code that the service's minimum is compared with: Android has one, others don't. */
  androidBuildCode: Platform.OS === 'android' ? nativeBuildVersion : null,
  deviceName: modelName || 'Android device',
};
