/*
 * Rewords two human-verification messages in Nigerian Pidgin, each keyed by its full English text.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Small check say you be human being',
  'Dismiss verification': 'Close the check',
} satisfies Translation<typeof authTexts>;
