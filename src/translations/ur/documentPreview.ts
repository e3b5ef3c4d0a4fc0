/*
 * Labels the formatted and plain text views of a document in Urdu, with a message for a link that
 * would not open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'فارمیٹ شدہ',
  text: 'متن',
  browserFailed: 'لنک نہیں کھل سکا۔ دوبارہ کوشش کریں۔',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
