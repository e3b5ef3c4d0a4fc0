import { Linking } from 'react-native';

/** Opens the app's page in the system's settings. Null where there is none, as in browsers. */
export const openAppSettings: ((onFailure?: () => void) => void) | null = (onFailure) =>
  void Linking.openSettings().catch(() => onFailure?.());
