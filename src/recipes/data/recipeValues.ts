/** How a message's card shows the values of its recipe. */

import { formatLocaleDate } from '@/i18n/format';
import { shorten } from '@/services/shorten';
import { decodeUrlPart, parseUrl } from '@/services/urls';
import type { RecipeMessageVariable } from './recipeMessageMetadata';

export type ValueKind = NonNullable<RecipeMessageVariable['type']>;

// For example, "a.png?size=2" or "data:image/png;base64,…".
const IMAGE = /\.(?:jpe?g|png|gif|webp|svg|bmp|ico)(?:\?.*)?$|image\//s;
const FILE = /\.(?:pdf|docx?|xlsx?|pptx?|txt|csv|zip|rar|mp3|mp4|wav|avi|mov)(?:\?.*)?$/s;
const LINK = /^(?:https?:\/\/|www\.)/;

export function detectVariableType({ type, value }: RecipeMessageVariable): ValueKind {
  if (type) return type;
  const text = value.toLowerCase();
  if (IMAGE.test(text)) return 'image';
  if (FILE.test(text)) return 'file';
  return LINK.test(text) ? 'url' : 'text';
}

/** The input for date and time stores its value like this: "2027-01-05T09:30:00.000Z". */
const MOMENT = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

/** Converts a date and time from UTC to the device's time zone. Returns any other value unchanged. */
export const toLocalTime = (value: string, intlLocale: string) =>
  (MOMENT.test(value) && formatLocaleDate(intlLocale, value, { dateStyle: 'medium', timeStyle: 'short' })) ||
  value;

export type FileKind = 'image' | 'video' | 'audio' | 'file';

const FILE_KINDS = [
  { kind: 'image', extensions: ['jpg', 'jpeg', 'png', 'gif', 'webp', 'svg', 'bmp', 'ico', 'heic', 'heif'] },
  { kind: 'video', extensions: ['mp4', 'avi', 'mov', 'mkv', 'webm'] },
  { kind: 'audio', extensions: ['mp3', 'wav', 'ogg', 'flac', 'aac'] },
] as const;

export function getFileIconType(value: string, mimeType = ''): FileKind {
  const extension = value.slice(value.lastIndexOf('.') + 1).toLowerCase();
  const match = FILE_KINDS.find(
    ({ kind, extensions }) =>
      extensions.some((candidate) => candidate === extension) || mimeType.startsWith(`${kind}/`),
  );
  return match?.kind ?? 'file';
}

export function getFileName({ fileName, value }: RecipeMessageVariable, fallback: string): string {
  if (fileName) return fileName;
  const fromAddress = decodeUrlPart(parseUrl(value)?.pathname.split('/').at(-1) ?? '');
  if (fromAddress?.includes('.')) return fromAddress;
  const lastPart = value.split('/').at(-1);
  // A longer text is data rather than a name.
  return lastPart && lastPart.length < 30 ? lastPart : fallback;
}

export const truncateValue = (text: string, limit: number) => shorten(text, limit, '...');
