/**
 * Starts downloading each picture through an image that isn't put on the page.
 */
export function prefetchImages(uris: string[]) {
  for (const uri of uris) new Image().src = uri;
}
