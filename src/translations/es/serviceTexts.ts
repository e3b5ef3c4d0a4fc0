/*
 * Translates service messages about required SSO and a failed language change, keyed by their
 * exact English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'Se requiere SSO',
  'Your organization requires SSO. Please sign in via SSO.':
    'Tu organización exige SSO. Inicia sesión con SSO.',
  'Failed to update language': 'No se pudo cambiar el idioma',
} satisfies Translation<typeof serviceTexts>;
