/*
 * Words a generic failed action and its retry button in Simplified Chinese.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: '出了点问题',
  description: '无法完成此操作，请重试。',
  retry: '重试',
} satisfies SafeErrorCopy;
