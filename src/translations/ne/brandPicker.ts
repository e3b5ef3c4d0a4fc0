/*
 * Gives Nepali messages for invalid hex input (3 or 6 digits) and missing previews.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '3 वा 6 हेक्स अङ्क लेख्नुहोस्।',
  previewUnavailable: 'झलक उपलब्ध छैन',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
