/*
 * Japanese text for the human-verification prompt and its dismiss control.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'ロボットでないことを確認します',
  'Dismiss verification': '確認を閉じる',
} satisfies Translation<typeof authTexts>;
