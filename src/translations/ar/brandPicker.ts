/*
 * Arabic texts for two problems in the brand picker: a hex color of the wrong length and a missing
 * preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'أدخل 3 أو 6 خانات سداسية عشرية.',
  previewUnavailable: 'المعاينة غير متاحة',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
