/*
 * French version of the shell's tagline, keyed by the English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Tout votre travail avec l’IA au même endroit',
} satisfies Translation<typeof shellTexts>;
