import type { GalleryCopy } from '@/library/gallery.copy';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { lookUp } from '@/services/parse';
import { parseUrl } from '@/services/urls';
import type { GalleryAsset } from './galleryAsset';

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

/** Used only if the title, the URL and the storage path have no extension. */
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

const KNOWN_ENDINGS = new Set([
  ...Object.values({ ...LIBRARY_MIME_EXTENSIONS, ...OTHER_MIME_EXTENSIONS }),
  ...'jpeg svg avif bmp tiff m4v mkv avi ogg flac markdown rtf odt ods odp pages numbers key epub xlsm tsv'.split(
    ' ',
  ),
  ...'xml yaml yml toml ini env log htm css js jsx ts tsx py sh sql ipynb ics eml gz tar rar 7z'.split(' '),
]);

const LAST_RESORT = { video: 'mp4', audio: 'mp3', image: 'bin', file: 'bin' };
const LONGEST_BASE = 80;

/**
 * Returns the extension without its dot. "Turnover 31.12.2026" has none, even if the file is stored under that name.
 */
const endingOf = (name?: string | null) => /\.(?!\d+$)([a-z\d]{1,8})$/i.exec(name ?? '')?.[1]?.toLowerCase();
const withoutEnding = (name: string, ending?: string) => (ending ? name.slice(0, -ending.length - 1) : name);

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

const storedEnding = ({ public_url, storage_path, mime_type }: GalleryAsset) =>
  endingOf(parseUrl(public_url)?.pathname) ??
  endingOf(storage_path) ??
  lookUp(OTHER_MIME_EXTENSIONS, bareType(mime_type)) ??
  extensionOfType(mime_type);

/** Returns the extension in the title. "Letter to Dr.Weir" has none, as no program would open a .weir file. */
function titledEnding(asset: GalleryAsset) {
  const ending = endingOf(asset.title);
  const stored = storedEnding(asset);
  return !stored || ending === stored || KNOWN_ENDINGS.has(ending ?? '') ? ending : undefined;
}

function guessExtension(asset: GalleryAsset) {
  const ending = extensionOfType(asset.mime_type) ?? titledEnding(asset) ?? storedEnding(asset);
  return ending === 'jpeg' ? 'jpg' : (ending ?? LAST_RESORT[asset.asset_type]);
}

/** Combining marks (`\p{M}`) stay too: they are the vowels of Hindi, Nepali and Bengali. */
export const sanitizeForFilename = (text: string) =>
  text
    .replace(/[^\p{L}\p{M}\p{N}._-]/gu, '_')
    .slice(0, LONGEST_BASE)
    .replace(/[\ud800-\udbff]$/, '');

export function buildLocalFilename(asset: GalleryAsset) {
  const base = sanitizeForFilename(withoutEnding(asset.title ?? '', titledEnding(asset)));
  return `${base || 'library'}.${guessExtension(asset)}`;
}

export function buildAttachmentFilename(name: string) {
  const base = sanitizeForFilename(withoutEnding(name, endingOf(name))).replace(/^\.{0,2}$/, 'attachment');
  return [base, endingOf(name)].filter(Boolean).join('.');
}

const LABELS_BY_TYPE = [
  [/pdf/, 'PDF'],
  [/spreadsheet|excel/, 'XLS'],
  [/word/, 'DOC'],
  [/presentation/, 'PPT'],
  [/csv/, 'CSV'],
] as const;

/** Returns a short label for the type of file: "PDF", "DOCX", "AUDIO". */
export function getExtensionLabel(asset: GalleryAsset, { kinds }: GalleryCopy) {
  const { storage_path, mime_type, asset_type } = asset;
  const ending = titledEnding(asset) ?? storage_path.split('.').at(-1);
  if (ending && ending.length <= 8) return ending.toUpperCase();
  const label = LABELS_BY_TYPE.find(([pattern]) => pattern.test(mime_type))?.[1];
  return label ?? lookUp(kinds, asset_type) ?? asset_type.toUpperCase();
}

const extensionOf = (text: string) => /\.([a-z\d]{1,8})(?:$|[?#])/i.exec(text)?.[1]?.toLowerCase();

/**
 * Returns the name of a picked photo. Pickers often name photos by a number, or not at all. Those become "Library image
 * 2025-03-07 09.05.02 (2).jpg".
 */
export function pickedImageName(
  { name = '', uri }: PickedPhoto,
  word: string,
  position: number | null,
  now = new Date(),
) {
  const given = name.trim();
  if (!/^\d*$/.test(withoutEnding(given, endingOf(given)))) return given;
  const padded = (...parts: number[]) => parts.map((part) => String(part).padStart(2, '0'));
  const day = padded(now.getFullYear(), now.getMonth() + 1, now.getDate()).join('-');
  const time = padded(now.getHours(), now.getMinutes(), now.getSeconds()).join('.');
  return `${word} ${day} ${time}${position ? ` (${position})` : ''}.${extensionOf(given) ?? extensionOf(uri) ?? 'jpg'}`;
}

export const inferImageMime = (name: string) =>
  `image/${/\.(png|webp|gif|heic|heif)$/.exec(name.toLowerCase())?.[1] ?? 'jpeg'}`;
