/*
 * Maps the English texts of the account settings to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Placeholders differ by sentence: in "{{p0}}, up to {{p1}}." the size limit is {{p1}}, while in
 * the text on oversized photos it is {{p0}}.
 */
export default {
  SUPPORT: '支持',
  'Profile photo': '头像',
  '{{p0}}, up to {{p1}}.': '{{p0}}，最大 {{p1}}。',
  Change: '更换',
  Remove: '移除',
  EMAIL: '邮箱',
  Verified: '已验证',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    '邮箱由你的 {{p0}} 登录账号管理，无法在此更改。',
  "Email is tied to your account and can't be changed here.": '邮箱已与你的账号绑定，无法在此更改。',
  'Image too large': '图片过大',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    '头像不能超过 {{p0}}，请选择更小的图片。',
} satisfies Translation<typeof settingsTexts>;
