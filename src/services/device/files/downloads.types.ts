/** A file that was fetched to be handed on. Whoever asked for it deletes it. */
export type DownloadedFile = {
  uri: string;
  name: string;
  /** Empty when unknown. */
  mimeType: string;
};

/**
 * Fetches a file into the app's cache, in place of one of the same name. Every answer but a success
 * is a failure: the page that tells of an error is never taken for the file, and nothing is left behind.
 */
export type DownloadFile = (
  source: { uri: string; headers?: Record<string, string> },
  name: string,
  options?: { folder?: string; signal?: AbortSignal },
) => Promise<DownloadedFile>;

/** Takes its folder along when that holds nothing else. Never fails: the system clears the cache as well. */
export type DeleteDownload = (file: { uri: string }) => void;

export type ShareOptions = {
  /** Else that of the file. */
  mimeType?: string;
  /** What iOS calls the type. */
  uti?: string;
  title?: string;
  /** The user has pressed "Share", and not "Download" or "Export". */
  isForOthers?: boolean;
};

export type CanShareFiles = () => Promise<boolean>;

/**
 * Offers the file to other programs. A computer's browser saves it, unless it `isForOthers`, and so does one without a
 * share sheet. False when the device has no way to do so.
 */
export type ShareFile = (file: DownloadedFile, options?: ShareOptions) => Promise<boolean>;

/** Offers a text to other programs. Fails when the device has no way to do so; that the user changes their mind is no failure. */
export type ShareText = (text: string, title?: string) => Promise<void>;

/**
 * Offers a message that holds a link; iOS shows a preview of `url`. A browser without a share sheet
 * puts the message on the clipboard, which the caller then says.
 */
export type ShareLink = (link: {
  message: string;
  url?: string;
  title?: string;
}) => Promise<'offered' | 'copied'>;
