/*
 * Gives the Indonesian labels for the formatted and text views of a document, and the message for
 * a link that fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Terformat',
  text: 'Teks',
  browserFailed: 'Gagal membuka tautan. Coba lagi.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
