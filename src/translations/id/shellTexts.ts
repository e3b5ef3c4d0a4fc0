/*
 * Holds one Indonesian tagline, keyed by its English sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'Semua pekerjaan AI Anda di satu tempat',
} satisfies Translation<typeof shellTexts>;
