/*
 * Holds the Pidgin version of the app's tagline, keyed by its English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'All your AI work for one place',
} satisfies Translation<typeof shellTexts>;
