/*
 * Holds the Japanese labels for the formatted and text views of a document, plus the message for a
 * link that fails to open.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: '書式付き',
  text: 'テキスト',
  browserFailed: 'リンクを開けませんでした。もう一度お試しください。',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
