import Constants from 'expo-constants';
import { Platform } from 'react-native';

const config = Constants.expoConfig;

/** Details of this build. Each may be missing. */
export const buildInfo = {
  version: config?.version,
  buildNumber: Platform.select({
    android: config?.android?.versionCode?.toString(),
    ios: config?.ios?.buildNumber,
  }),
  /** The project's id at the build service. */
  projectId: Constants.easConfig?.projectId,
};
