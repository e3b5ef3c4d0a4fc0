import type { InstallApkUpdate } from './packageInstaller.types';

export const installApkUpdate: InstallApkUpdate = async (url) => {
  window.open(url, '_blank', 'noopener');
  return 'browser';
};
