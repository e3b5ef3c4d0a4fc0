/*
 * Translates the shell's single tagline, keyed by its English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Todo tu trabajo con IA en un solo lugar',
} satisfies Translation<typeof shellTexts>;
