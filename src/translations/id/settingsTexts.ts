/*
 * Indonesian text for account settings, mainly the profile photo and email sections, keyed by
 * English source text.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Numbered markers restart in each sentence: `{{p0}}` is a sign-in provider in the email note but
 * a size limit in the photo warning.
 */
export default {
  SUPPORT: 'DUKUNGAN',
  'Profile photo': 'Foto profil',
  '{{p0}}, up to {{p1}}.': '{{p0}}, hingga {{p1}}.',
  Change: 'Ubah',
  Remove: 'Hapus',
  EMAIL: 'EMAIL',
  Verified: 'Terverifikasi',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'Email dikelola lewat akun {{p0}} Anda dan tidak dapat diubah di sini.',
  "Email is tied to your account and can't be changed here.":
    'Email terikat pada akun Anda dan tidak dapat diubah di sini.',
  'Image too large': 'Gambar terlalu besar',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Foto profil dibatasi {{p0}}. Pilih gambar yang lebih kecil.',
} satisfies Translation<typeof settingsTexts>;
