/*
 * Translates media loading failures and retry labels into Urdu. The two "didn’t load" keys contain
 * a typographic apostrophe; typing a straight one would create a different key.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

export default {
  'Cover art': 'سرورق',
  'Image didn’t load': 'تصویر لوڈ نہیں ہوئی',
  'Video didn’t load': 'ویڈیو لوڈ نہیں ہوئی',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'شاید دستخط شدہ لنک کی میعاد ختم ہو گئی ہے۔ دوبارہ کوشش سے اس کی تجدید ہو جائے گی، فائل اب بھی سرور پر موجود ہے۔',
  Retry: 'دوبارہ کوشش',
  'Retry loading image': 'تصویر دوبارہ لوڈ کریں',
  'Retry loading video': 'ویڈیو دوبارہ لوڈ کریں',
} satisfies Translation<typeof mediaTexts>;
