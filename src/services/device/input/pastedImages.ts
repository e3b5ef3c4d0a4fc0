import { getImageAsync, getStringAsync, hasImageAsync, hasStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';
import type { HasPastedImage, ReadClipboardImage, WatchPastedImages } from './pastedImages.types';

const JPEG_QUALITY = 0.8;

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
 * A photo would take tens of megabytes as PNG, which doesn't tell either how the phone was held. Android breaks its
 * base64 into lines.
 */
export const readClipboardImage: ReadClipboardImage = async () =>
  (await getImageAsync({ format: 'jpeg', jpegQuality: JPEG_QUALITY }))?.data.replace(/[\r\n]/g, '') ?? null;

export const watchPastedImages: WatchPastedImages = () => () => {};
