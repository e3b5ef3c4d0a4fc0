/*
 * Provides the Japanese title, explanation and retry label shown when the app hits an error.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: '問題が発生しました',
  description: 'アプリで問題が発生しました。もう一度お試しください。',
  retry: '再試行',
} satisfies ErrorBoundaryCopy;
