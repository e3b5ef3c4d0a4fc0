/*
 * German tagline for the shell, looked up by its English source sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Deine ganze KI-Arbeit an einem Ort',
} satisfies Translation<typeof shellTexts>;
