/*
 * Checks a picked file by its extension and size before it is uploaded, and lists the types
 * offered for picking.
 */
import { getUploadLimit, uploadTooLargeMessage } from '@/attachments/data/uploadLimits';
import { getContextTexts } from '@/contexts/contexts.copy';
import { currentCopy } from '@/i18n/copy';
import type { PickedDocument } from '@/services/device/files/pickers.types';

const EXTENSIONS = '.txt .md .markdown .json .csv .html .xml .yaml .yml .pdf .xlsx .xls .docx .doc'.split(
  ' ',
);

export const PICKED_TYPES = [
  'text/plain',
  'text/markdown',
  'application/json',
  'text/csv',
  // Android's type for CSV files.
  'text/comma-separated-values',
  'application/pdf',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-excel',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/xml',
  'text/xml',
];

/**
 * 200 MiB, which is 209,715,200 bytes.
 */
const LARGEST_BYTES = 200 * 1024 * 1024;

/** Returns why a file can't be uploaded, or null if it can. */
export function validateFile({ name, size = 0, mimeType }: PickedDocument) {
  // Only the part after the last dot counts, in lower case: `Report.PDF` gives `.pdf` and is
  // accepted.
  if (!EXTENSIONS.includes(`.${name.toLowerCase().split('.').at(-1)}`)) {
    return currentCopy(getContextTexts).text('upload.unsupportedType', {
      extensions: EXTENSIONS.join(', '),
    });
  }
  const limit = getUploadLimit(name, mimeType, LARGEST_BYTES);
  // A file of exactly the limit is accepted. One of unknown size counts as 0 and passes here.
  return size > limit.maxBytes ? uploadTooLargeMessage(limit, size) : null;
}
