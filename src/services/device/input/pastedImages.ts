import { getImageAsync, getStringAsync, hasImageAsync, hasStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';
import type {
  HasPastedImage,
  ReadClipboardImage,
  WatchDroppedFiles,
  WatchPastedImages,
} from './pastedImages.types';

const JPEG = { format: 'jpeg', jpegQuality: 0.8 } as const;
/** More than a phone's screenshot has. */
const MAX_PNG_PIXELS = 5_000_000;

/**
 * Phones paste only text into a field, so an image can belong to a paste only if the clipboard holds text
 * too. On Android, suggestions and swiped words also arrive without a key press, as a paste does. There the
 * new text must match the clipboard's, which is read last because Android tells the user about each reading.
 */
export const hasPastedImage: HasPastedImage = async (isNewText) => {
  if (!((await hasImageAsync()) && (await hasStringAsync()))) return false;
  return Platform.OS !== 'android' || isNewText(await getStringAsync());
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

export const watchPastedImages: WatchPastedImages = () => () => {};

export const watchDroppedFiles: WatchDroppedFiles = () => () => {};
