import { nativeBuildVersion } from 'expo-application';
import { modelName } from 'expo-device';
import { Platform } from 'react-native';

export const appInfo = {
  /** Android's build number, which is compared with the minimum that the service sets. Null on iPhones. */
  androidBuildCode: Platform.OS === 'android' ? nativeBuildVersion : null,
  deviceName: modelName || 'Android device',
};
