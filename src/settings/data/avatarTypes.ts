import type { PickedPhoto } from '@/services/device/files/pickers.types';

export const AVATAR_MAX_BYTES = 2 * 1024 * 1024;
export const AVATAR_MAX_SIZE = '2 MB';

const AVATAR_EXTENSION_TYPES = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['heic', 'image/heic'],
  ['heif', 'image/heif'],
  ['svg', 'image/svg+xml'],
]);

const AVATAR_MIME_TYPES = new Set([...AVATAR_EXTENSION_TYPES.values(), 'image/jpg']);

export function resolveAvatarMimeType({ uri, mimeType }: PickedPhoto) {
  if (mimeType && AVATAR_MIME_TYPES.has(mimeType)) return mimeType;
  const extension = /^[^?]*\.([a-z0-9]+)(?:\?|$)/i.exec(uri)?.[1] ?? '';
  return AVATAR_EXTENSION_TYPES.get(extension.toLowerCase()) ?? 'image/jpeg';
}

export const avatarMimeToExt = (mimeType: string) =>
  [...AVATAR_EXTENSION_TYPES].find(([, type]) => type === mimeType)?.[0] ?? 'jpg';

/** Matches the beginning of a JPEG, PNG, GIF, WebP, HEIC or SVG file. */
const PICTURE = /^(\xff\xd8\xff|\x89PNG|GIF8|RIFF.{4}WEBP|.{4}ftyp(hei|hev|mif1|msf1)|\s*(<[?!].*)?<svg\b)/is;

/** Checks the beginning of a file, because a text file may be named ".png". */
export const isPicture = (bytes: Uint8Array) => PICTURE.test(String.fromCharCode(...bytes));
