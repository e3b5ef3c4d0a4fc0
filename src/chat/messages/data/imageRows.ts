import { settings } from '@/services/settings';
import { parseUrl } from '@/services/urls';
import { isSvgUrl } from './imageFiles';

/** Groups the items into rows of two, each with its index in the list. */
export function chunkPairs<Item>(items: Item[]): { item: Item; index: number }[][] {
  const placed = items.map((item, index) => ({ item, index }));
  return placed.filter((_, index) => index % 2 === 0).map(({ index }) => placed.slice(index, index + 2));
}

const PUBLIC_STORAGE_PATH = '/storage/v1/object/public/';

/**
 * Returns the URL of a smaller version, which the storage creates for public images except SVGs. Null for other images.
 */
export function getPreviewImageUrl(
  url: string,
  width: number,
  height: number | null,
  quality: number,
): string | null {
  const preview = parseUrl(url);
  if (!preview) return null;
  const isStored =
    preview.hostname.endsWith(`.${settings.storageDomain}`) &&
    preview.pathname.startsWith(PUBLIC_STORAGE_PATH);
  if (!isStored || isSvgUrl(preview.pathname)) return null;

  preview.pathname = preview.pathname.replace(PUBLIC_STORAGE_PATH, '/storage/v1/render/image/public/');
  preview.searchParams.set('width', String(width));
  if (height !== null) {
    preview.searchParams.set('height', String(height));
    preview.searchParams.set('resize', 'contain');
  }
  preview.searchParams.set('quality', String(quality));
  return preview.href;
}
