/*
 * Indonesian title, description and retry label for a generic error message.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Terjadi kesalahan',
  description: 'Kami tidak dapat menyelesaikan tindakan ini. Silakan coba lagi.',
  retry: 'Coba lagi',
} satisfies SafeErrorCopy;
