/**
 * Decides how large an upload may be and words the message for one that exceeds it. A file is
 * matched by extension or MIME type against an ordered table, and the resulting limit and label
 * feed the message. Sizes are bytes throughout and become megabytes of 1024 * 1024 only for
 * display.
 */
const MB = 1024 * 1024;

export type UploadLimit = {
  maxBytes: number;
  /** The kind of file, as messages to the user call it. */
  label: string;
};

type LimitRule = { label: string; maxBytes?: number; extensions?: string[]; mimeType?: RegExp };

/** The first matching rule is used. A rule without `maxBytes` uses the caller's limit. */
const LIMIT_RULES: LimitRule[] = [
  {
    label: 'image',
    maxBytes: 20 * MB,
    extensions: 'jpg jpeg png webp heic heif gif svg'.split(' '),
    mimeType: /^image\//,
  },
  { label: 'PDF', maxBytes: 100 * MB, extensions: ['pdf'], mimeType: /^application\/pdf$/ },
  { label: 'Word (.docx)', maxBytes: 50 * MB, extensions: ['docx', 'docm'] },
  { label: 'legacy Word (.doc)', maxBytes: 30 * MB, extensions: ['doc'] },
  { label: 'legacy Excel (.xls)', maxBytes: 30 * MB, extensions: ['xls'] },
  { label: 'CSV', extensions: ['csv'], mimeType: /^(text|application)\/csv$/ },
  {
    label: 'text',
    maxBytes: 100 * MB,
    extensions: 'txt md markdown json yaml yml xml html css js ts py sql log'.split(' '),
    mimeType: /^text\//,
  },
];

export function getUploadLimit(name = '', mimeType = '', fallback = 100 * MB): UploadLimit {
  // "Scan.PDF" gives "pdf". A name without a dot gives the whole name.
  const extension = name.toLowerCase().split('.').at(-1) ?? '';
  // CSV has to stand before text in the table, because "text/csv" also matches /^text\//.
  const rule = LIMIT_RULES.find(
    ({ extensions, mimeType: type }) => extensions?.includes(extension) || type?.test(mimeType.toLowerCase()),
  );
  return { maxBytes: rule?.maxBytes ?? fallback, label: rule?.label ?? 'file' };
}

export const toWholeMb = (bytes: number) => Math.round(bytes / MB);

/**
 * A rule in uploadErrorAlert.ts recognises this wording, so change both together.
 */
export function uploadTooLargeMessage({ maxBytes, label }: UploadLimit, size?: number) {
  const measured = size === undefined ? '' : ` (${(size / MB).toFixed(1)}MB)`;
  return `This ${label} is too large${measured}. Maximum size is ${toWholeMb(maxBytes)}MB. Please upload a smaller file or split it.`;
}
