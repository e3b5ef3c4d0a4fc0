/*
 * Holds a generic Urdu error title, description and retry label, naming no cause.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'کوئی خرابی ہو گئی',
  description: 'یہ عمل مکمل نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  retry: 'دوبارہ کوشش کریں',
} satisfies SafeErrorCopy;
