/*
 * Supplies the Russian labels for switching a document between formatted and plain text, plus the
 * message for a link that fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'С оформлением',
  text: 'Текст',
  browserFailed: 'Не удалось открыть ссылку. Повторите попытку.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
