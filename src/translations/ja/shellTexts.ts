/*
 * Translates the app's tagline into Japanese, keyed by the English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'AIの作業をすべて1か所で',
} satisfies Translation<typeof shellTexts>;
