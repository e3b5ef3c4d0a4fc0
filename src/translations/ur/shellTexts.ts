/*
 * Holds a single Urdu tagline, keyed by its English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'آپ کا سارا AI کام ایک جگہ',
} satisfies Translation<typeof shellTexts>;
