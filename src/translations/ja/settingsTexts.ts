/*
 * Translates profile settings into Japanese, covering the photo, its size limit and the fixed
 * email address.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * The size limit is inserted through a token, so p0=5 MB gives 上限は5 MBです. The two email entries
 * differ in whether a sign-in provider is named; only the first takes p0.
 */
export default {
  SUPPORT: 'サポート',
  'Profile photo': 'プロフィール写真',
  '{{p0}}, up to {{p1}}.': '{{p0}}、最大{{p1}}。',
  Change: '変更',
  Remove: '削除',
  EMAIL: 'メールアドレス',
  Verified: '確認済み',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'メールアドレスは{{p0}}のログインで管理されているため、ここでは変更できません。',
  "Email is tied to your account and can't be changed here.":
    'メールアドレスはアカウントに紐付いているため、ここでは変更できません。',
  'Image too large': '画像が大きすぎます',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'プロフィール写真の上限は{{p0}}です。より小さい画像を選択してください。',
} satisfies Translation<typeof settingsTexts>;
