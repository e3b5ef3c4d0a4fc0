/*
 * Supplies the Arabic labels for formatted and plain text in a document preview, plus the message
 * for a link that fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'منسّق',
  text: 'نص',
  browserFailed: 'تعذّر فتح الرابط. حاول مرة أخرى.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
