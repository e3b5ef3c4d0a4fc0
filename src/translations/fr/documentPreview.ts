/*
 * French labels for the formatted and plain-text document views, plus the message for a link that
 * fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Mis en forme',
  text: 'Texte',
  browserFailed: 'Impossible d’ouvrir le lien. Réessayez.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
