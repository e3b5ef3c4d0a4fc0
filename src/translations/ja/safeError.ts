/*
 * Provides a general Japanese title, message and retry label for an operation that failed.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: '問題が発生しました',
  description: 'この操作を完了できませんでした。もう一度お試しください。',
  retry: '再試行',
} satisfies SafeErrorCopy;
