/*
 * Maps English profile and account settings text to Arabic by its English wording.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * The preposition before {{p0}} is written بـ, with a joining stroke and no space, so that it
 * attaches to a Latin name: Google gives «بـGoogle». Uppercase keys such as EMAIL must keep their
 * case.
 */
export default {
  SUPPORT: 'الدعم',
  'Profile photo': 'صورة الملف الشخصي',
  '{{p0}}, up to {{p1}}.': '{{p0}}، حتى {{p1}}.',
  Change: 'تغيير',
  Remove: 'إزالة',
  EMAIL: 'البريد الإلكتروني',
  Verified: 'موثّق',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'يُدار بريدك عبر تسجيل الدخول بـ{{p0}} ولا يمكن تغييره هنا.',
  "Email is tied to your account and can't be changed here.":
    'البريد الإلكتروني مرتبط بحسابك ولا يمكن تغييره هنا.',
  'Image too large': 'الصورة كبيرة جدًا',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'الحد الأقصى لصورة الملف الشخصي {{p0}}. اختر صورة أصغر.',
} satisfies Translation<typeof settingsTexts>;
