import { getImageAsync, getStringAsync, hasImageAsync, hasStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';
import type {
  HasPastedImage,
  ReadClipboardImage,
  WatchDroppedFiles,
  WatchPastedImages,
} from './pastedImages.types';

const JPEG = { format: 'jpeg', jpegQuality: 0.8 } as const;
/** Enough for a phone's screenshot. */
const MAX_PNG_PIXELS = 5_000_000;

/**
 * Whether the clipboard has an image as well as the text that seems to have been pasted. A phone's field accepts only
 * the text. On Android, suggestions and swiped words look like a paste too, so `wasInserted` compares the clipboard's
 * text with the new one. It is read last, because Android tells the user about each reading.
 */
export const hasPastedImage: HasPastedImage = async (wasInserted) => {
  if (!((await hasImageAsync()) && (await hasStringAsync()))) return false;
  return Platform.OS !== 'android' || wasInserted(await getStringAsync());
};

/**
 * Reads a photo as JPEG: as PNG it takes tens of megabytes, and an iPhone leaves out its orientation.
 * Android's JPEG turns transparent areas black, so small images are read as PNG there. Android also breaks
 * the base64 text into lines.
 */
export const readClipboardImage: ReadClipboardImage = async () => {
  let image = await getImageAsync(JPEG);
  const isSmall = image && image.size.width * image.size.height <= MAX_PNG_PIXELS;
  if (isSmall && Platform.OS === 'android') image = (await getImageAsync({ format: 'png' })) ?? image;
  return image?.data.replace(/[\r\n]/g, '') ?? null;
};

// Only browsers report pasted images and dropped files.
export const watchPastedImages: WatchPastedImages = () => () => {};

export const watchDroppedFiles: WatchDroppedFiles = () => () => {};
