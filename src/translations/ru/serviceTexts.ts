/*
 * Russian messages for the single sign-on requirement and a failed language change, keyed by the
 * English text they replace.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'Требуется SSO',
  'Your organization requires SSO. Please sign in via SSO.':
    'Ваша организация требует единый вход. Войдите через SSO.',
  'Failed to update language': 'Не удалось изменить язык',
} satisfies Translation<typeof serviceTexts>;
