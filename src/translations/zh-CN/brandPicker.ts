/*
 * Holds Simplified Chinese messages for a colour field that asks for 3 or 6 hex digits.
 */
import type { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import type { Translation } from '@/i18n/copy';

export default {
  invalidHex: '请输入 3 位或 6 位十六进制数。',
  previewUnavailable: '无法预览',
} satisfies Translation<typeof getBrandPickerMobileCopy>;
