import { Image } from 'expo-image';

/** Fetches pictures that will soon be shown. One that fails is tried again when it is. */
export function prefetchImages(uris: string[]) {
  Image.prefetch(uris, 'memory-disk').catch(() => {});
}
