/*
 * Spanish text for the human-verification prompt, keyed by the English sentences it replaces.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Comprobemos que eres una persona',
  'Dismiss verification': 'Cerrar la verificación',
} satisfies Translation<typeof authTexts>;
