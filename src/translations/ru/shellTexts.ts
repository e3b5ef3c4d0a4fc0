/*
 * Holds the Russian form of a single shell tagline, keyed by its English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Вся работа с ИИ в одном месте',
} satisfies Translation<typeof shellTexts>;
