/*
 * Opens the address as a web page and never calls `onProgress`.
 */
import { openWebPage } from '../pages/webPage';
import type { InstallApkUpdate } from './packageInstaller.types';

export const installApkUpdate: InstallApkUpdate = async (url) => {
  await openWebPage(url);
  return 'browser';
};
