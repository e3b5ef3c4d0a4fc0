/*
 * Hindi labels for the formatted and plain-text views of a document, plus messages for a failed
 * link and a password-locked PDF.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'फ़ॉर्मैट किया हुआ',
  text: 'टेक्स्ट',
  browserFailed: 'लिंक नहीं खुल सका। फिर कोशिश करें।',
  lockedPdf: 'यह PDF पासवर्ड से लॉक है।',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
