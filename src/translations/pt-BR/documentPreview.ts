/*
 * Brazilian Portuguese labels for the formatted and text views of a document, with an error for
 * links that fail to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Formatado',
  text: 'Texto',
  browserFailed: 'Não foi possível abrir o link. Tente novamente.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
