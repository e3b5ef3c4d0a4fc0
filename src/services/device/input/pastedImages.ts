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
const MOST_PIXELS_OF_PNG = 5_000_000;

/**
 * A phone pastes only text into a field, so a picture that was copied alone came with nothing of what is written there.
 * Android also brings a keyboard's suggestion like a paste, without a key, and the key of a swiped word after it: there
 * the text must be the clipboard's, asked for last, since the system tells the user of each reading.
 */
export const hasPastedImage: HasPastedImage = async (hasCome) => {
  if (!((await hasImageAsync()) && (await hasStringAsync()))) return false;
  return Platform.OS !== 'android' || hasCome(await getStringAsync());
};

/**
 * A photo would take tens of megabytes as PNG, in which an iPhone doesn't tell either how it was held. But Android's JPEG
 * is black wherever a drawing has no ground. It breaks its base64 into lines.
 */
export const readClipboardImage: ReadClipboardImage = async () => {
  let image = await getImageAsync(JPEG);
  const isSmall = image && image.size.width * image.size.height <= MOST_PIXELS_OF_PNG;
  if (isSmall && Platform.OS === 'android') image = (await getImageAsync({ format: 'png' })) ?? image;
  return image?.data.replace(/[\r\n]/g, '') ?? null;
};

export const watchPastedImages: WatchPastedImages = () => () => {};

export const watchDroppedFiles: WatchDroppedFiles = () => () => {};
