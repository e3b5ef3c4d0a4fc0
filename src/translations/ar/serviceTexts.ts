/*
 * Maps English messages about required single sign-on and a failed language update to Arabic,
 * keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'يلزم الدخول الموحّد',
  'Your organization requires SSO. Please sign in via SSO.':
    'تشترط مؤسستك الدخول الموحّد. سجّل الدخول عبر SSO.',
  'Failed to update language': 'تعذّر تحديث اللغة',
} satisfies Translation<typeof serviceTexts>;
