/*
 * Translates the human-verification prompt and its dismiss label, keyed by the English text
 * itself.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'আপনি মানুষ কি না, তার ছোট্ট একটি যাচাই',
  'Dismiss verification': 'যাচাই বন্ধ করুন',
} satisfies Translation<typeof authTexts>;
