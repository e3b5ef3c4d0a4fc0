import { lookUp } from '@/services/parse';

export const MAX_LOGO_BYTES = 5 * 1024 * 1024;

const EXTENSIONS: Record<string, string> = {
  'image/svg+xml': 'svg',
  'image/jpeg': 'jpg',
  'image/jpg': 'jpg',
  'image/png': 'png',
  'image/gif': 'gif',
  'image/webp': 'webp',
  'image/x-icon': 'ico',
};
const LOGO_MIME_TYPES = Object.keys(EXTENSIONS);

export const mimeToExtension = (mime: string) => lookUp(EXTENSIONS, mime) ?? 'png';

/** Returns null if the file can't be a logo, such as HEIC: the service would store it, but couldn't show it. */
export function inferMime(reported: string | undefined, uri: string) {
  if (reported && LOGO_MIME_TYPES.includes(reported)) return reported;
  const name = uri.toLowerCase().replace(/\.jpeg$/, '.jpg');
  return LOGO_MIME_TYPES.find((mime) => name.endsWith(`.${EXTENSIONS[mime]}`)) ?? null;
}
