/*
 * Texts for invalid hex input and unavailable previews in the picker.
 */
import { defineCopy } from '@/i18n/copy';

export const getBrandPickerMobileCopy = defineCopy('brandPicker', {
  invalidHex: 'Enter 3 or 6 hex digits.',
  previewUnavailable: 'Preview unavailable',
});
