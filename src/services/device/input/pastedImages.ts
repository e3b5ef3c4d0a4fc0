import { getImageAsync, hasImageAsync } from 'expo-clipboard';
import type { HasClipboardImage, ReadClipboardImage, WatchPastedImages } from './pastedImages.types';

export const hasClipboardImage: HasClipboardImage = () => hasImageAsync();

/** Android breaks its base64 into lines. */
export const readClipboardImage: ReadClipboardImage = async () =>
  (await getImageAsync({ format: 'png' }))?.data.replace(/[\r\n]/g, '') ?? null;

export const watchPastedImages: WatchPastedImages = () => () => {};
