/*
 * Maps English profile and account settings text to Malay, keyed by the English wording.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Capitals are stored in the heading text itself, in keys and values alike. The email notice has
 * two versions: one names the sign-in provider through {{p0}}, the other needs no value.
 */
export default {
  SUPPORT: 'SOKONGAN',
  'Profile photo': 'Foto profil',
  '{{p0}}, up to {{p1}}.': '{{p0}}, sehingga {{p1}}.',
  Change: 'Tukar',
  Remove: 'Alih keluar',
  EMAIL: 'E-MEL',
  Verified: 'Disahkan',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'E-mel diurus oleh log masuk {{p0}} anda dan tidak boleh ditukar di sini.',
  "Email is tied to your account and can't be changed here.":
    'E-mel terikat pada akaun anda dan tidak boleh ditukar di sini.',
  'Image too large': 'Imej terlalu besar',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Foto profil terhad kepada {{p0}}. Sila pilih imej yang lebih kecil.',
} satisfies Translation<typeof settingsTexts>;
