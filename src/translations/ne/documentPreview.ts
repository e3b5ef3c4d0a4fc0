import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'ढाँचासहित',
  text: 'पाठ',
  browserFailed: 'लिङ्क खोल्न सकिएन। फेरि प्रयास गर्नुहोस्।',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
