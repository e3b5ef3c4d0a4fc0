/** Resolves to "browser" if the address was opened in the browser instead, where the user can continue. */
export type InstallApkUpdate = (
  url: string,
  onProgress: (fraction: number) => void,
) => Promise<'installer' | 'browser'>;
