/*
 * Sorts attachments into kinds by name and MIME type, and works out their labels, their names for
 * saving, the types under which other apps receive them, and their download links. The kind checks
 * search one lower-case string made of both facts, so either can be enough. Kinds may overlap: an
 * .xlsx file is a spreadsheet, suggests the canvas and has a document handoff. `HANDOFFS` feeds
 * both the handoffs and the labels, so a new entry changes both.
 */
import { sanitizeForFilename } from '@/library/data/fileNames';
import { storageBucket } from '@/media/data/privateLinks';
import { lookUp } from '@/services/parse';

export type AttachmentFacts = { type: string; name?: string; mimeType?: string };

/**
 * "Guide.PDF" without a MIME type becomes "guide.pdf ". The space ends the name for
 * `hasExtension`, and the parts that are searched for must be in lower case.
 */
const nameAndTypeOf = ({ name = '', mimeType = '' }: AttachmentFacts) => `${name} ${mimeType}`.toLowerCase();

/**
 * The extension must be followed by a space or the end, so "guide.pdfx" is no PDF. It goes into
 * the pattern unescaped, so pass only letters and digits.
 */
const hasExtension = (nameAndType: string, ...extensions: string[]) =>
  extensions.some((extension) => new RegExp(`\\.${extension}(?:\\s|$)`).test(nameAndType));
const includesAny = (nameAndType: string, ...parts: string[]) =>
  parts.some((part) => nameAndType.includes(part));

const isPictureOrSound = ({ type }: AttachmentFacts) => type === 'image' || type === 'audio';

/**
 * Ignores `type`, unlike the archive and spreadsheet checks, so a PDF that was attached as an
 * image still counts.
 */
export function attachmentIsPdf(attachment: AttachmentFacts): boolean {
  const nameAndType = nameAndTypeOf(attachment);
  return includesAny(nameAndType, 'application/pdf') || hasExtension(nameAndType, 'pdf');
}

export function attachmentIsProjectArchive(attachment: AttachmentFacts): boolean {
  const nameAndType = nameAndTypeOf(attachment);
  // "application/x-zip" also covers "application/x-zip-compressed", as a part of the text is
  // enough.
  const isArchive =
    includesAny(nameAndType, 'application/zip', 'application/x-zip') || hasExtension(nameAndType, 'zip');
  return isArchive && !isPictureOrSound(attachment);
}

export function attachmentIsSpreadsheet(attachment: AttachmentFacts): boolean {
  const nameAndType = nameAndTypeOf(attachment);
  const isSheet =
    includesAny(nameAndType, 'spreadsheetml', 'ms-excel', 'text/csv') ||
    hasExtension(nameAndType, 'xlsx', 'xls', 'csv');
  return isSheet && !isPictureOrSound(attachment);
}

/** Whether a turn with this file may have made a document that the canvas should open. */
export function attachmentSuggestsCanvasRecover(attachment: AttachmentFacts): boolean {
  const nameAndType = nameAndTypeOf(attachment);
  return (
    attachmentIsPdf(attachment) ||
    attachmentIsProjectArchive(attachment) ||
    includesAny(
      nameAndType,
      'presentationml',
      'wordprocessingml',
      'spreadsheetml',
      'ms-powerpoint',
      'msword',
    ) ||
    hasExtension(nameAndType, 'pptx', 'ppt', 'docx', 'doc', 'xlsx', 'xls')
  );
}

/** How a file is passed to the system. `uti` is its type on iOS. */
export type DocumentHandoff = { mimeType: string; uti: string; extension: string };

const OPEN_XML = 'application/vnd.openxmlformats-officedocument';

/** A MIME type matches if it contains `mimeTypePart`. */
const HANDOFFS: (DocumentHandoff & { mimeTypePart: string })[] = [
  {
    extension: '.xlsx',
    mimeTypePart: 'spreadsheetml',
    mimeType: `${OPEN_XML}.spreadsheetml.sheet`,
    uti: 'org.openxmlformats.spreadsheetml.sheet',
  },
  {
    extension: '.xls',
    mimeTypePart: 'application/vnd.ms-excel',
    mimeType: 'application/vnd.ms-excel',
    uti: 'com.microsoft.excel.xls',
  },
  {
    extension: '.csv',
    mimeTypePart: 'text/csv',
    mimeType: 'text/csv',
    uti: 'public.comma-separated-values-text',
  },
  {
    extension: '.docx',
    mimeTypePart: 'wordprocessingml',
    mimeType: `${OPEN_XML}.wordprocessingml.document`,
    uti: 'org.openxmlformats.wordprocessingml.document',
  },
  {
    extension: '.doc',
    mimeTypePart: 'application/msword',
    mimeType: 'application/msword',
    uti: 'com.microsoft.word.doc',
  },
  {
    extension: '.pptx',
    mimeTypePart: 'presentationml',
    mimeType: `${OPEN_XML}.presentationml.presentation`,
    uti: 'org.openxmlformats.presentationml.presentation',
  },
  {
    extension: '.ppt',
    mimeTypePart: 'application/vnd.ms-powerpoint',
    mimeType: 'application/vnd.ms-powerpoint',
    uti: 'com.microsoft.powerpoint.ppt',
  },
];

/**
 * The whole table is searched by extension before any MIME type is tried. "boats.csv" with
 * "application/vnd.ms-excel" therefore gives .csv, and "boats" with that type gives .xls. PDFs and
 * archives have no entry here, as they have their own checks.
 */
export function attachmentDocumentHandoff(attachment: AttachmentFacts): DocumentHandoff | null {
  if (isPictureOrSound(attachment)) return null;
  const nameAndType = nameAndTypeOf(attachment);
  // The file extension counts first, because Windows reports a CSV file as an Excel file.
  const handoff =
    HANDOFFS.find(({ extension }) => hasExtension(nameAndType, extension.slice(1))) ??
    HANDOFFS.find(({ mimeTypePart }) => includesAny(nameAndType, mimeTypePart));
  // Leaves out `mimeTypePart`, which serves only the search, so it doesn't travel along when a
  // caller spreads the result.
  return handoff ? { mimeType: handoff.mimeType, uti: handoff.uti, extension: handoff.extension } : null;
}

/** Whether the file is downloaded and passed to another app. */
export const attachmentUsesFileHandoff = (attachment: AttachmentFacts): boolean =>
  attachmentIsPdf(attachment) ||
  attachmentIsProjectArchive(attachment) ||
  attachmentDocumentHandoff(attachment) !== null;

export const messageHasProjectArchive = (attachments?: AttachmentFacts[]): boolean =>
  attachments?.some(attachmentIsProjectArchive) ?? false;

/**
 * Keys are complete MIME types in lower case. The long types from `HANDOFFS` need an entry,
 * because `attachmentTypeLabel` accepts no subtype that starts with "vnd.".
 */
const TYPE_LABELS: Record<string, string> = {
  'application/zip': 'ZIP',
  'application/x-zip': 'ZIP',
  'application/x-zip-compressed': 'ZIP',
  'application/msword': 'DOC',
  'text/plain': 'TXT',
  ...Object.fromEntries(
    HANDOFFS.map(({ mimeType, extension }) => [mimeType, extension.slice(1).toUpperCase()]),
  ),
};

/** Returns "PDF" for "report.pdf". Without a file extension, the MIME type counts: "audio/mpeg" becomes "MPEG". */
export function attachmentTypeLabel(
  { name = '', mimeType = '' }: AttachmentFacts,
  fallback = 'FILE',
): string {
  // Without the check for a dot, `lastIndexOf` would give -1 and the whole name would pass as an
  // extension: a file named "pdf" would be labelled "PDF".
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1).trim() : '';
  if (/^[a-z\d]{1,8}$/i.test(extension)) return extension.toUpperCase();

  // Cuts off parameters, so "application/pdf; charset=x" is looked up as "application/pdf". The
  // table goes first, which makes "text/plain" "TXT" and not "PLAIN". A subtype of over eight
  // characters, or one such as "x-wav", gives the fallback.
  const type = mimeType.toLowerCase().split(';')[0]?.trim() ?? '';
  const subtype = type.slice(type.indexOf('/') + 1);
  const isShort = type.includes('/') && /^(?!vnd\.|x-).{1,8}$/.test(subtype);
  return lookUp(TYPE_LABELS, type) ?? (isShort ? subtype.toUpperCase() : fallback);
}

/** Returns a name that is valid on every file system. Without a file extension, it gets ".pdf". */
export function safeDownloadFilename(name: string, fallback = 'document.pdf'): string {
  // The stem matches as little as possible, yet the ending must reach the end of the name, so
  // "x.tar.gz" splits into "x.tar" and ".gz". An ending has at most eight letters or digits.
  const [, stem = '', ending = '.pdf'] = /^(.*?)(\.[a-z\d]{1,8})?$/is.exec(name.trim() || fallback) ?? [];
  // Only the stem is cleaned, which keeps the ending whole. A name such as "___" has nothing left
  // after this and gives way to the fallback, which is returned unchanged and so has to be a valid
  // name already.
  const safe = sanitizeForFilename(stem).replace(/_+/g, '_').replace(/^_/, '');
  return safe ? safe + ending : fallback;
}

/** Whether the service can sign the file's expired link again ("resign" it). */
export const isResignablePdfUrl = (url: string): boolean =>
  /^(?:chat-attachments|spreadsheet-exports)$/.test(storageBucket(url) ?? '');

/**
 * The chat and the token may be missing; the link is then used as it is. `resign` reports with
 * null that it has no new link.
 */
type DownloadRequest = {
  url: string;
  chatId?: string | null;
  accessToken?: string | null;
  resign: (chatId: string, url: string, accessToken: string) => Promise<string | null>;
};

/** For files of any kind. Returns the same link if it can't be renewed. */
export async function resolvePdfDownloadUrl({ url, chatId, accessToken, resign }: DownloadRequest) {
  const isRenewable = chatId && accessToken && isResignablePdfUrl(url);
  // Null or an empty string from `resign` leads back to the old link, but an error it throws
  // reaches the caller.
  return (isRenewable && (await resign(chatId, url, accessToken))) || url;
}
