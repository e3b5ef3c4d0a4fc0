import { isRunningInExpoGo } from 'expo';

/** The general app that runs ours during development, without our own native parts. */
export const DEVELOPMENT_HOST_NAME = 'Expo Go';
export const isDevelopmentHost = isRunningInExpoGo();
