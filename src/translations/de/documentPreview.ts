/*
 * German labels for switching a document preview between formatted and plain text, and an error
 * for a link that would not open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Formatiert',
  text: 'Text',
  browserFailed: 'Der Link konnte nicht geöffnet werden. Versuche es erneut.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
