/*
 * Bengali messages for a hex colour of the wrong length and an unavailable preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '৩ বা ৬টি হেক্স অঙ্ক লিখুন।',
  previewUnavailable: 'প্রিভিউ নেই',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
