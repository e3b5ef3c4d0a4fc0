/*
 * Maps the English human-check prompt and its dismiss label to Indonesian.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Pastikan dulu Anda manusia',
  'Dismiss verification': 'Tutup verifikasi',
} satisfies Translation<typeof authTexts>;
