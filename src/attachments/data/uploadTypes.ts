/** MIME types that can be attached, with their file extensions. The usual extension comes first. */
const extensionsByType = new Map([
  ['image/jpeg', ['.jpg', '.jpeg']],
  ['image/jpg', ['.jpg']],
  ['image/png', ['.png']],
  ['image/gif', ['.gif']],
  ['image/webp', ['.webp']],
  ['image/heic', ['.heic']],
  ['image/heif', ['.heif']],
  ['image/svg+xml', ['.svg']],
  ['application/pdf', ['.pdf']],
  ['text/csv', ['.csv']],
  ['application/csv', ['.csv']],
  ['application/vnd.ms-excel', ['.xls']],
  ['application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', ['.xlsx']],
  ['application/vnd.ms-excel.sheet.macroenabled.12', ['.xlsm']],
  ['application/msword', ['.doc']],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.document', ['.docx']],
  ['application/vnd.openxmlformats-officedocument.presentationml.presentation', ['.pptx']],
]);

/**
 * Compares the exact string: "text/csv; charset=utf-8" isn't found, and resolveMimeType then goes
 * by the extension.
 */
export const isUploadType = (mimeType: string) => extensionsByType.has(mimeType);

export const isImageUploadType = (mimeType: string) =>
  isUploadType(mimeType) && mimeType.startsWith('image/');

/** If the picker's type can't be uploaded, the file's extension decides. */
export function resolveMimeType({ name = '', mimeType = '' }: { name?: string; mimeType?: string }) {
  if (isUploadType(mimeType)) return mimeType;
  // Takes the last dot and what follows, so "boats.json.docx" gives ".docx". Without a dot the
  // result is empty and matches no entry.
  const extension = /\.[^.]*$/.exec(name.trim().toLowerCase())?.[0] ?? '';
  // The order of the map decides between types that share an extension: ".jpg" gives image/jpeg
  // and ".csv" gives text/csv.
  const match = [...extensionsByType].find(([, extensions]) => extensions.includes(extension));
  // An unmatched file keeps the picker's type, which callers can still test with isUploadType.
  return match?.[0] ?? (mimeType || 'application/octet-stream');
}

/**
 * The time in milliseconds sets names apart, and a type outside the map gets ".bin".
 */
export const makeUploadName = (mimeType: string) =>
  `attachment-${Date.now()}${extensionsByType.get(mimeType)?.[0] ?? '.bin'}`;
