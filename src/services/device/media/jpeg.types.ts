export type JpegOptions = {
  /** From 0 to 1. */
  quality: number;
  /** In pixels; the height follows. Else the picture keeps its size. */
  width?: number;
};

/** Writes the picture anew into the cache. Fails for what the device can't decode: HEIC, in most browsers. */
export type ToJpegFile = (uri: string, options: JpegOptions) => Promise<{ uri: string; size: number }>;

/** The same as base64 text, without the head of a data address. It leaves no file behind. */
export type ToJpegBase64 = (uri: string, options: JpegOptions) => Promise<string>;
