/*
 * Translates the SSO requirement and a language update failure into Japanese, keyed by the English
 * message.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSOが必要です',
  'Your organization requires SSO. Please sign in via SSO.':
    '所属組織ではSSOが必須です。SSOでログインしてください。',
  'Failed to update language': '言語を更新できませんでした',
} satisfies Translation<typeof serviceTexts>;
