import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Masukkan 3 atau 6 digit heks.',
  previewUnavailable: 'Pratonton tidak tersedia',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
