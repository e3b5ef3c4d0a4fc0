/*
 * Maps the shell's English tagline to Arabic, keyed by the tagline itself.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'كل أعمالك بالذكاء الاصطناعي في مكان واحد',
} satisfies Translation<typeof shellTexts>;
