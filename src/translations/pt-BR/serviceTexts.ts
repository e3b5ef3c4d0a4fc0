/*
 * Supplies Brazilian Portuguese for service messages, keyed by the English sentence itself, so a
 * key must match its source text character for character.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO obrigatório',
  'Your organization requires SSO. Please sign in via SSO.': 'Sua organização exige SSO. Entre com SSO.',
  'Failed to update language': 'Não foi possível alterar o idioma',
} satisfies Translation<typeof serviceTexts>;
