/*
 * Japanese picker messages, including one asking for three or six hexadecimal digits.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '3桁または6桁の16進数を入力してください。',
  previewUnavailable: 'プレビューできません',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
