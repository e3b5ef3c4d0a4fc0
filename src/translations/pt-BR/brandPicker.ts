/*
 * Brazilian Portuguese messages for the brand picker, covering bad hex color input and a missing
 * preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Digite 3 ou 6 dígitos hexadecimais.',
  previewUnavailable: 'Prévia indisponível',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
