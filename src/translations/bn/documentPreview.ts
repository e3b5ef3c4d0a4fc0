/*
 * Bengali wording for a document preview: the two view names, a link-opening failure and the
 * notice for password-locked PDFs.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'সাজানো',
  text: 'লেখা',
  browserFailed: 'লিংক খোলা যায়নি। আবার চেষ্টা করুন।',
  lockedPdf: 'এই PDF পাসওয়ার্ড দিয়ে লক করা।',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
