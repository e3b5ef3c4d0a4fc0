/*
 * Spanish messages for the brand picker: a hint asking for 3 or 6 hex digits, and a notice for a
 * missing preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Escribe 3 o 6 dígitos hexadecimales.',
  previewUnavailable: 'Vista previa no disponible',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
