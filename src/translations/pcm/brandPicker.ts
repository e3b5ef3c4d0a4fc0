/*
 * Nigerian Pidgin messages for a brand picker: one for malformed hex input, one for an absent
 * preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Put 3 or 6 hex digits.',
  previewUnavailable: 'Preview no dey',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
