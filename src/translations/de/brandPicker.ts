/*
 * German messages for a colour input that rejects a bad hex value and for a preview that cannot be
 * shown.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

/**
 * invalidHex states the accepted lengths, 3 or 6 digits, in words; nothing here checks the input.
 */
export default {
  invalidHex: 'Gib 3 oder 6 Hex-Ziffern ein.',
  previewUnavailable: 'Keine Vorschau verfügbar',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
