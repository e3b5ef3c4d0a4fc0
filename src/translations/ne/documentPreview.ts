/*
 * Gives Nepali labels for formatted and text display, plus messages for a failed link and a
 * password-locked PDF.
 */
import type { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  formatted: 'ढाँचासहित',
  text: 'पाठ',
  browserFailed: 'लिङ्क खोल्न सकिएन। फेरि प्रयास गर्नुहोस्।',
  lockedPdf: 'यो PDF पासवर्डले लक गरिएको छ।',
} satisfies Translation<typeof getDocumentPreviewMobileCopy>;
