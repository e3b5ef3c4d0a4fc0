/** Resolves to "browser" if the address was opened in the browser instead. */
export type InstallApkUpdate = (
  url: string,
  onProgress: (fraction: number) => void,
) => Promise<'installer' | 'browser'>;
