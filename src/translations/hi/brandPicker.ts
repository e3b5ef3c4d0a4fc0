/*
 * Hindi messages for the brand picker; the colour hint accepts short or full hex, such as F0A or
 * FF00AA.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '3 या 6 हेक्स अंक लिखें।',
  previewUnavailable: 'झलक उपलब्ध नहीं',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
