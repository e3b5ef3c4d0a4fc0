/*
 * Bengali text asking for one more press when the browser needs it, with separate titles and
 * buttons for opening pages and choosing files.
 */
import type { Translation } from '@/i18n/copy';
import type { getPressCopy } from '@/i18n/press.copy';

export default {
  message: 'আপনার ব্রাউজারের জন্য আরেকবার চাপতে হবে।',
  page: { title: 'খোলার জন্য তৈরি', button: 'খুলুন' },
  files: { title: 'ফাইল বেছে নিন', button: 'বেছে নিন' },
} satisfies Translation<typeof getPressCopy>;
