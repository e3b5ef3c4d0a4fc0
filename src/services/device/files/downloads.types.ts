/** A downloaded file, which the caller deletes when it is no longer needed. */
export type DownloadedFile = {
  uri: string;
  name: string;
  /** Empty if unknown. */
  mimeType: string;
};

/**
 * Downloads a file, on phones into the app's cache, where it replaces one of the same name. Throws unless the response
 * is a success.
 */
export type DownloadFile = (
  source: { uri: string; headers?: Record<string, string> },
  name: string,
  options?: { folder?: string; signal?: AbortSignal },
) => Promise<DownloadedFile>;

/** Deletes the file once no other program needs it, and its folder if that is then empty. Never throws. */
export type DeleteDownload = (file: { uri: string }) => void;

export type ShareOptions = {
  /** Defaults to the file's own type. */
  mimeType?: string;
  /** iOS's identifier for the type (UTI). */
  uti?: string;
  title?: string;
  /** True if the user pressed "Share", and not "Download" or "Export". */
  isForOthers?: boolean;
};

export type CanShareFiles = () => Promise<boolean>;

/**
 * Opens the share sheet with the file. Browsers without one save the file instead, and so do those on computers and
 * Android, unless `isForOthers` is set. Resolves to false if the device can't share.
 */
export type ShareFile = (file: DownloadedFile, options?: ShareOptions) => Promise<boolean>;

/** Opens the share sheet with a text. Throws if the device can't share, but not if the user cancels. */
export type ShareText = (text: string, title?: string) => Promise<void>;

/**
 * Opens the share sheet with a message that contains a link; iOS shows a preview of `url`. Browsers without a share
 * sheet copy the message.
 */
export type ShareLink = (link: {
  message: string;
  url?: string;
  title?: string;
}) => Promise<'offered' | 'copied'>;
