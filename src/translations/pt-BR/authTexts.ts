/*
 * Brazilian Portuguese texts for the human verification step, looked up by their English wording.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Só para confirmar que você é uma pessoa',
  'Dismiss verification': 'Fechar a verificação',
} satisfies Translation<typeof authTexts>;
