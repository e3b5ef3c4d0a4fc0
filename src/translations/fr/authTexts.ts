/*
 * French text for the human verification prompt, keyed by the exact English wording, straight
 * apostrophe included.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Vérifions que vous êtes bien un humain',
  'Dismiss verification': 'Fermer la vérification',
} satisfies Translation<typeof authTexts>;
