/*
 * Maps English messages about single sign-on and the language setting to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': '需要单点登录',
  'Your organization requires SSO. Please sign in via SSO.': '你所在的组织要求单点登录，请通过 SSO 登录。',
  'Failed to update language': '更新语言失败',
} satisfies Translation<typeof serviceTexts>;
