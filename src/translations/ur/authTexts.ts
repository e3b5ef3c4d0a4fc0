/*
 * Urdu text for the human verification prompt and its dismiss control, keyed by the English
 * wording.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'مختصر تصدیق کہ آپ انسان ہیں',
  'Dismiss verification': 'تصدیق بند کریں',
} satisfies Translation<typeof authTexts>;
