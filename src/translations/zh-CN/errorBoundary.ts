/*
 * Words the app's crash screen and its retry button in Simplified Chinese.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: '出了点问题',
  description: '应用遇到了问题，请重试。',
  retry: '重试',
} satisfies ErrorBoundaryCopy;
