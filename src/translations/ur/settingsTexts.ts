/*
 * Holds the Urdu text for profile photo and email settings, keyed by the English phrase. Case is
 * part of a key, as in SUPPORT and EMAIL.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Size limits and the sign-in provider arrive through {{p0}} and {{p1}}, so no limit is fixed in
 * the wording.
 */
export default {
  SUPPORT: 'سپورٹ',
  'Profile photo': 'پروفائل تصویر',
  '{{p0}}, up to {{p1}}.': '{{p0}}، {{p1}} تک۔',
  Change: 'بدلیں',
  Remove: 'ہٹائیں',
  EMAIL: 'ای میل',
  Verified: 'تصدیق شدہ',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'ای میل آپ کے {{p0}} سائن ان کے تحت ہے اور یہاں نہیں بدلی جا سکتی۔',
  "Email is tied to your account and can't be changed here.":
    'ای میل آپ کے اکاؤنٹ سے جڑی ہے اور یہاں نہیں بدلی جا سکتی۔',
  'Image too large': 'تصویر بہت بڑی ہے',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'پروفائل تصویر کی حد {{p0}} ہے۔ چھوٹی تصویر چنیں۔',
} satisfies Translation<typeof settingsTexts>;
