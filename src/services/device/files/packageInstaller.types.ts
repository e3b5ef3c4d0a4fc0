/** "browser": the address was opened outside the app instead, for the user to go on there. */
export type InstallApkUpdate = (
  url: string,
  onProgress: (fraction: number) => void,
) => Promise<'installer' | 'browser'>;
