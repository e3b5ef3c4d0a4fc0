/*
 * Maps the app's English tagline to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': '所有 AI 工作，尽在一处',
} satisfies Translation<typeof shellTexts>;
