/*
 * Nigerian Pidgin labels for switching a document preview between formatted and plain text, plus a
 * link error.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'With format',
  text: 'Text',
  browserFailed: 'We no fit open the link. Try again.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
