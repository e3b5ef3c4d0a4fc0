/*
 * Gives a generic Arabic message and retry label for a failed action.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'حدث خطأ ما',
  description: 'تعذّر إكمال هذا الإجراء. حاول مرة أخرى.',
  retry: 'إعادة المحاولة',
} satisfies SafeErrorCopy;
