import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'Berformat',
  text: 'Teks',
  browserFailed: 'Tidak dapat membuka pautan. Cuba lagi.',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
