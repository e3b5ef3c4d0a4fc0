export type PickedPhoto = { uri: string; name?: string; mimeType?: string; size?: number };

/** Any kind of file. */
export type PickedDocument = PickedPhoto & { name: string };

/**
 * Empty if the user cancelled, or was told that no photo could be converted. "refused": the app may not use the camera
 * or the photos, and the caller tells the user.
 */
export type PickedPhotos = PickedPhoto[] | 'refused';

type PhotoOptions = {
  /** The quality of the JPEG, from 0 to 1. Browsers ignore it. */
  quality?: number;
  /**
   * Lets the user crop a single photo. "free" works only on Android. Browsers cut out the middle for "square", and
   * ignore "free".
   */
  crop?: 'free' | 'square';
  /** For a caller that converts the photos itself, to show its own message for those that can't be converted. */
  asPicked?: boolean;
};

/** Lets the user pick photos, and converts HEIC ones to JPEG. Browsers open a picker only within seconds of a press. */
export type PickPhotos = (
  options?: PhotoOptions & {
    /** Defaults to 1; `Infinity` allows any number. Browsers may return more than the limit. */
    limit?: number;
    /** Whether to request access to the photos first, although the picker works without it. Defaults to true. */
    asksPermission?: boolean;
  },
) => Promise<PickedPhotos>;

/** Browsers on computers let the user pick a file instead. */
export type TakePhoto = (options?: PhotoOptions) => Promise<PickedPhotos>;

/**
 * Returns the photos, unconverted, if Android killed the app while the user was picking or taking them. Call this at
 * the next start.
 */
export type RecoverPhotos = () => Promise<PickedPhoto[]>;

/** Resolves to copies in the app's cache, with HEIC photos converted to JPEG. */
export type PickDocuments = (options?: {
  /** MIME types such as "application/pdf" or "audio/*". The user may still pick others, so check the result. */
  types?: readonly string[];
  multiple?: boolean;
}) => Promise<PickedDocument[]>;
