/*
 * Defines the English texts of the document preview, including its error messages.
 */
import { defineCopy } from '@/i18n/copy';

export const getDocumentPreviewMobileCopy = defineCopy('documentPreview', {
  formatted: 'Formatted',
  text: 'Text',
  browserFailed: 'Couldn’t open the link. Try again.',
  lockedPdf: 'This PDF is locked with a password.',
});
