/** What the system doesn't tell is missing: each caller has its own word for it. */
export type PickedPhoto = { uri: string; name?: string; mimeType?: string; size?: number };

export type PickedDocument = PickedPhoto & { name: string };

/** Empty when the user changed their mind, or was told why not. "refused": they don't allow the camera or the photos. */
export type PickedPhotos = PickedPhoto[] | 'refused';

type PhotoOptions = {
  /** Of the JPEG, from 0 to 1. A browser hands a file over as it is. */
  quality?: number;
  /**
   * Lets the user crop the one photo, freely only on Android. A browser can't: it cuts a square from the middle, and
   * else nothing.
   */
  crop?: 'free' | 'square';
  /** The caller makes them readable itself, and tells in its own words of those that can't be. */
  asPicked?: boolean;
};

/** Photos that every model reads. Like every picker, it must be called within seconds of a press, or a browser won't open it. */
export type PickPhotos = (
  options?: PhotoOptions & {
    /** 1 unless given; `Infinity` for any number. A browser knows only one or many, and may give more. */
    limit?: number;
    /** The system's picker works without the permission; it is asked for unless this is false. */
    asksPermission?: boolean;
  },
) => Promise<PickedPhotos>;

/** A browser on a computer offers its files instead. */
export type TakePhoto = (options?: PhotoOptions) => Promise<PickedPhotos>;

/** Android may end the app while a photo is taken or picked. At the next start this gives what came of it, as it was picked. */
export type PhotosFromBefore = () => Promise<PickedPhoto[]>;

/** Gives copies in the app's cache, photos among them as `PickPhotos` does; none when the user changed their mind. */
export type PickDocuments = (options?: {
  /** MIME types, like "application/pdf" or "audio/*". Only an offer: check what comes back. */
  types?: readonly string[];
  multiple?: boolean;
}) => Promise<PickedDocument[]>;
