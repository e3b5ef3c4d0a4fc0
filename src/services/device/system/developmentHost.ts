import { isRunningInExpoGo } from 'expo';

/** The app in which this one runs during development, without its own native modules. */
export const DEVELOPMENT_HOST_NAME = 'Expo Go';
export const isDevelopmentHost = isRunningInExpoGo();
