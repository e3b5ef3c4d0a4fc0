/*
 * Gives Russian messages for an invalid hex colour and an unavailable preview.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: 'Введите 3 или 6 шестнадцатеричных цифр.',
  previewUnavailable: 'Предпросмотр недоступен',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
