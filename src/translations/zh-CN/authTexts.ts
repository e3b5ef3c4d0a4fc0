/*
 * Holds two Simplified Chinese strings for a human verification prompt, keyed by English text.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": '快速验证你是真人',
  'Dismiss verification': '关闭验证',
} satisfies Translation<typeof authTexts>;
