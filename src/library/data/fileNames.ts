import type { GalleryCopy } from '@/library/gallery.copy';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { lookUp } from '@/services/parse';
import { parseUrl } from '@/services/urls';
import type { GalleryAsset } from './galleryAsset';

// Names files for downloads, attachments and the library.

const LIBRARY_MIME_EXTENSIONS: Record<string, string> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/jpg': 'jpg',
  'image/webp': 'webp',
  'image/gif': 'gif',
  'image/heic': 'heic',
  'image/heif': 'heif',
  'video/mp4': 'mp4',
  'video/quicktime': 'mov',
  'video/webm': 'webm',
  'audio/mpeg': 'mp3',
  'audio/mp3': 'mp3',
  'audio/wav': 'wav',
  'audio/x-wav': 'wav',
  'audio/aac': 'aac',
  'audio/mp4': 'm4a',
  'application/pdf': 'pdf',
};

/** The extensions in the title, the URL and the storage path count before these. */
const OTHER_MIME_EXTENSIONS: Record<string, string> = {
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet': 'xlsx',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document': 'docx',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation': 'pptx',
  'application/vnd.ms-excel': 'xls',
  'application/msword': 'doc',
  'application/vnd.ms-powerpoint': 'ppt',
  'application/json': 'json',
  'application/zip': 'zip',
  'text/csv': 'csv',
  'text/html': 'html',
  'text/markdown': 'md',
  'text/plain': 'txt',
};

const KNOWN_EXTENSIONS = new Set([
  ...Object.values({ ...LIBRARY_MIME_EXTENSIONS, ...OTHER_MIME_EXTENSIONS }),
  ...'jpeg svg avif bmp tiff m4v mkv avi ogg flac markdown rtf odt ods odp pages numbers key epub xlsm tsv'.split(
    ' ',
  ),
  ...'xml yaml yml toml ini env log htm css js jsx ts tsx py sh sql ipynb ics eml gz tar rar 7z'.split(' '),
]);

const FALLBACK_EXTENSIONS = { video: 'mp4', audio: 'mp3', image: 'bin', file: 'bin' };
const MAX_BASE_LENGTH = 80;

/** Returns the extension without its dot. A number isn't one, as in "Turnover 31.12.2026". */
const extensionOfName = (name?: string | null) =>
  /\.(?!\d+$)([a-z\d]{1,8})$/i.exec(name ?? '')?.[1]?.toLowerCase();
const withoutExtension = (name: string, extension?: string) =>
  extension ? name.slice(0, -extension.length - 1) : name;

const bareType = (mimeType: string) => mimeType.toLowerCase().replace(/;.*/s, '').trim();

function extensionOfType(mimeType: string) {
  const type = bareType(mimeType);
  const known =
    lookUp(LIBRARY_MIME_EXTENSIONS, type) ?? ['png', 'webp', 'gif'].find((name) => type.includes(name));
  if (known) return known;
  // No program would open an SVG drawing that is named .jpg.
  if (type.startsWith('image/')) return type.includes('svg') ? 'svg' : 'jpg';
  return type.includes('pdf') ? 'pdf' : undefined;
}

const storedExtension = ({ public_url, storage_path, mime_type }: GalleryAsset) =>
  extensionOfName(parseUrl(public_url)?.pathname) ??
  extensionOfName(storage_path) ??
  lookUp(OTHER_MIME_EXTENSIONS, bareType(mime_type)) ??
  extensionOfType(mime_type);

/** "Letter to Dr.Weir" has no extension: an unknown one doesn't count if the stored file has another. */
function titleExtension(asset: GalleryAsset) {
  const extension = extensionOfName(asset.title);
  const stored = storedExtension(asset);
  const isPlausible = !stored || extension === stored || KNOWN_EXTENSIONS.has(extension ?? '');
  return isPlausible ? extension : undefined;
}

function guessExtension(asset: GalleryAsset) {
  const extension = extensionOfType(asset.mime_type) ?? titleExtension(asset) ?? storedExtension(asset);
  return extension === 'jpeg' ? 'jpg' : (extension ?? FALLBACK_EXTENSIONS[asset.asset_type]);
}

/** Combining marks (`\p{M}`) and joiners stay too: Hindi, Nepali and Bengali words need them. */
export const sanitizeForFilename = (text: string) =>
  text
    .replace(/[^\p{L}\p{M}\p{N}\u200c-\u200d._-]/gu, '_')
    .slice(0, MAX_BASE_LENGTH)
    // `slice` may have cut a character of two code units in half.
    .replace(/[\ud800-\udbff]$/, '');

export function buildLocalFilename(asset: GalleryAsset) {
  const base = sanitizeForFilename(withoutExtension(asset.title ?? '', titleExtension(asset)));
  return `${base || 'library'}.${guessExtension(asset)}`;
}

export function buildAttachmentFilename(name: string) {
  // ".", ".." and an empty text aren't valid names.
  const base = sanitizeForFilename(withoutExtension(name, extensionOfName(name))).replace(
    /^\.{0,2}$/,
    'attachment',
  );
  return [base, extensionOfName(name)].filter(Boolean).join('.');
}

const LABELS_BY_TYPE = [
  [/pdf/, 'PDF'],
  [/spreadsheet|excel/, 'XLS'],
  [/word/, 'DOC'],
  [/presentation/, 'PPT'],
  [/csv/, 'CSV'],
] as const;

/** Returns a short label, such as "PDF" or "AUDIO". */
export function getExtensionLabel(asset: GalleryAsset, { kinds }: GalleryCopy) {
  const { storage_path, mime_type, asset_type } = asset;
  const extension = titleExtension(asset) ?? storage_path.split('.').at(-1);
  if (extension && extension.length <= 8) return extension.toUpperCase();
  const label = LABELS_BY_TYPE.find(([pattern]) => pattern.test(mime_type))?.[1];
  return label ?? lookUp(kinds, asset_type) ?? asset_type.toUpperCase();
}

/** Returns "jpg" for "https://host/photo.JPG?width=100". */
const extensionOfAddress = (text: string) => /\.([a-z\d]{1,8})(?:$|[?#])/i.exec(text)?.[1]?.toLowerCase();

/**
 * Returns a picked photo's name. If it has none, or only a number, returns one such as "Library image 2025-03-07
 * 09.05.02 (2).jpg".
 */
export function pickedImageName(
  { name = '', uri }: PickedPhoto,
  defaultTitle: string,
  position: number | null,
  now = new Date(),
) {
  const pickedName = name.trim();
  const hasName = /\D/.test(withoutExtension(pickedName, extensionOfName(pickedName)));
  if (hasName) return pickedName;
  const padded = (...parts: number[]) => parts.map((part) => String(part).padStart(2, '0'));
  const day = padded(now.getFullYear(), now.getMonth() + 1, now.getDate()).join('-');
  const time = padded(now.getHours(), now.getMinutes(), now.getSeconds()).join('.');
  return `${defaultTitle} ${day} ${time}${position ? ` (${position})` : ''}.${extensionOfAddress(pickedName) ?? extensionOfAddress(uri) ?? 'jpg'}`;
}

export const inferImageMime = (name: string) =>
  `image/${/\.(png|webp|gif|heic|heif)$/.exec(name.toLowerCase())?.[1] ?? 'jpeg'}`;
