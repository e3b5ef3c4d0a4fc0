export type JpegOptions = {
  /** From 0 to 1. */
  quality: number;
  /** In pixels; the height follows. By default, the picture keeps its size. */
  width?: number;
};

/** Saves the picture as a JPEG in the cache. Throws if the device can't decode it; most browsers can't decode HEIC. */
export type ToJpegFile = (uri: string, options: JpegOptions) => Promise<{ uri: string; size: number }>;

/** Does the same, but resolves to base64 without the "data:" prefix, and leaves no file behind. */
export type ToJpegBase64 = (uri: string, options: JpegOptions) => Promise<string>;
