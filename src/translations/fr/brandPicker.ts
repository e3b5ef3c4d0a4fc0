/*
 * French messages for the brand colour picker; valid input is described as 3 or 6 hex digits, such
 * as F80 or FF8800.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Saisissez 3 ou 6 chiffres hexadécimaux.',
  previewUnavailable: 'Aperçu indisponible',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
