/*
 * Translates the human verification prompt and its dismiss action into Russian.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Быстрая проверка, что вы не робот',
  'Dismiss verification': 'Закрыть проверку',
} satisfies Translation<typeof authTexts>;
