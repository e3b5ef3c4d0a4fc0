/*
 * Urdu messages for the brand picker; invalidHex asks for either 3 or 6 hex digits.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '3 یا 6 ہیکس ہندسے درج کریں۔',
  previewUnavailable: 'پیش منظر دستیاب نہیں',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
