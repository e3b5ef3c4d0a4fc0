/*
 * Translates the two texts of the human check, keyed by their English wording.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'تحقق سريع من أنك إنسان',
  'Dismiss verification': 'إغلاق التحقق',
} satisfies Translation<typeof authTexts>;
