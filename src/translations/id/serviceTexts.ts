/*
 * Translates single sign-on and language-update messages into Indonesian, looked up by their full
 * English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO diwajibkan',
  'Your organization requires SSO. Please sign in via SSO.':
    'Organisasi Anda mewajibkan SSO. Silakan masuk lewat SSO.',
  'Failed to update language': 'Gagal mengubah bahasa',
} satisfies Translation<typeof serviceTexts>;
