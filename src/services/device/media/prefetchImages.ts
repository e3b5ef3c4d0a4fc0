import { Image } from 'expo-image';

/** Fetches pictures that will soon be shown. If this fails, they are fetched when they are shown. */
export function prefetchImages(uris: string[]) {
  Image.prefetch(uris, 'memory-disk').catch(() => {});
}
