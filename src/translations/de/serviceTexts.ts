/*
 * Maps English messages about required single sign-on and a failed language change to German,
 * keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO erforderlich',
  'Your organization requires SSO. Please sign in via SSO.':
    'Deine Organisation verlangt SSO. Bitte melde dich per SSO an.',
  'Failed to update language': 'Die Sprache konnte nicht geändert werden',
} satisfies Translation<typeof serviceTexts>;
