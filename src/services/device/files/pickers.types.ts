/** Details that the system doesn't report are undefined. Each caller has its own fallback for them. */
export type PickedPhoto = { uri: string; name?: string; mimeType?: string; size?: number };

export type PickedDocument = PickedPhoto & { name: string };

/**
 * Empty if the user cancelled, or was told why nothing could be picked. "refused" if the user doesn't allow access to
 * the camera or the photos.
 */
export type PickedPhotos = PickedPhoto[] | 'refused';

type PhotoOptions = {
  /** The quality of the JPEG, from 0 to 1. Browsers return the file unchanged. */
  quality?: number;
  /**
   * Lets the user crop a single photo. "free" works only on Android. Browsers offer no cropping: with "square" they cut
   * out the middle, and with "free" they change nothing.
   */
  crop?: 'free' | 'square';
  /**
   * Returns the photos without converting them. The caller does that itself, with its own message for those that can't
   * be converted.
   */
  asPicked?: boolean;
};

/**
 * Lets the user pick photos, and returns them in formats that every model can read. Like every picker, call this within
 * seconds of a press, or browsers won't open it at once.
 */
export type PickPhotos = (
  options?: PhotoOptions & {
    /**
     * Defaults to 1; `Infinity` allows any number. Browsers only distinguish between one and many, and may return more.
     */
    limit?: number;
    /** The system's picker works without permission. It is requested unless this is false. */
    asksPermission?: boolean;
  },
) => Promise<PickedPhotos>;

/** Browsers on computers let the user pick a file instead. */
export type TakePhoto = (options?: PhotoOptions) => Promise<PickedPhotos>;

/**
 * Android may kill the app while the user takes or picks a photo. This returns that photo at the next start,
 * unconverted.
 */
export type RecoverPhotos = () => Promise<PickedPhoto[]>;

/**
 * Resolves to copies in the app's cache, with pictures in formats that every model can read. Empty if the user
 * cancelled.
 */
export type PickDocuments = (options?: {
  /** MIME types such as "application/pdf" or "audio/*". The user may still pick other types, so check the result. */
  types?: readonly string[];
  multiple?: boolean;
}) => Promise<PickedDocument[]>;
