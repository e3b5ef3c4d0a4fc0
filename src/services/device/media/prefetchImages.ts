import { Image } from 'expo-image';

/** If this fails, the pictures are fetched when they are shown. */
export function prefetchImages(uris: string[]) {
  Image.prefetch(uris, 'memory-disk').catch(() => {});
}
