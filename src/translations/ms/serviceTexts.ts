/*
 * Maps English messages about required single sign-on and a failed language change to Malay, keyed
 * by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO diperlukan',
  'Your organization requires SSO. Please sign in via SSO.':
    'Organisasi anda mewajibkan SSO. Sila log masuk melalui SSO.',
  'Failed to update language': 'Gagal mengemas kini bahasa',
} satisfies Translation<typeof serviceTexts>;
