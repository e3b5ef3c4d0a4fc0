/*
 * Spanish labels for the formatted and text views of a document preview, plus a message for a link
 * that fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Con formato',
  text: 'Texto',
  browserFailed: 'No se pudo abrir el enlace. Inténtalo de nuevo.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
