/*
 * Maps English service messages to Pidgin, covering the single sign-on requirement and a failed
 * language change.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'You need SSO',
  'Your organization requires SSO. Please sign in via SSO.':
    'Your organization want SSO. Abeg use SSO sign in.',
  'Failed to update language': 'We no fit change the language',
} satisfies Translation<typeof serviceTexts>;
