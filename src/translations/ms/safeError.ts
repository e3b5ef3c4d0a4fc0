/*
 * Provides the general Malay error title, explanation and retry label.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Berlaku masalah',
  description: 'Kami tidak dapat menyelesaikan tindakan ini. Sila cuba lagi.',
  retry: 'Cuba lagi',
} satisfies SafeErrorCopy;
