/*
 * Labels the formatted and plain text views of a document in Simplified Chinese, and words a
 * failed link.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: '带格式',
  text: '文本',
  browserFailed: '无法打开链接，请重试。',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
