import { getImageAsync, hasImageAsync } from 'expo-clipboard';
import type { HasClipboardImage, ReadClipboardImage, WatchPastedImages } from './pastedImages.types';

const JPEG_QUALITY = 0.8;

export const hasClipboardImage: HasClipboardImage = () => hasImageAsync();

/**
 * A photo would take tens of megabytes as PNG, which doesn't tell either how the phone was held. Android breaks its
 * base64 into lines.
 */
export const readClipboardImage: ReadClipboardImage = async () =>
  (await getImageAsync({ format: 'jpeg', jpegQuality: JPEG_QUALITY }))?.data.replace(/[\r\n]/g, '') ?? null;

export const watchPastedImages: WatchPastedImages = () => () => {};
