import { isRunningInExpoGo } from 'expo';

/** The app that runs this one during development, without its native modules. */
export const DEVELOPMENT_HOST_NAME = 'Expo Go';
export const isDevelopmentHost = isRunningInExpoGo();
