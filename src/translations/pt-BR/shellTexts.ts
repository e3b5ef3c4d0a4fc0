/*
 * Maps the shell's English tagline to Brazilian Portuguese, using the sentence as key.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Todo o seu trabalho com IA em um só lugar',
} satisfies Translation<typeof shellTexts>;
