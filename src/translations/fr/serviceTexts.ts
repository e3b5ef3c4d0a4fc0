/*
 * French versions of service messages about single sign-on and changing the language, looked up by
 * their exact English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO requis',
  'Your organization requires SSO. Please sign in via SSO.':
    'Votre organisation exige le SSO. Connectez-vous avec le SSO.',
  'Failed to update language': 'Impossible de changer la langue',
} satisfies Translation<typeof serviceTexts>;
