/*
 * Translates the composer's attachment and recipe texts into Urdu under their English source
 * phrases. Tokens such as {{p0}} are plain text here and must survive translation exactly, since
 * the values are put in elsewhere. Their order may change: '{{p0}} of {{p1}} attached' with 3 and
 * 10 reads as 10 first, then 3, because Urdu states the total before the part.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Choose a source': 'ماخذ چنیں',
  'Every slot is full': 'تمام جگہیں بھر چکی ہیں',
  '1 photo': '1 تصویر',
  'Up to {{p0}}': '{{p0}} تک',
  'No slots left': 'کوئی جگہ باقی نہیں',
  '{{p0}} MB max': 'زیادہ سے زیادہ {{p0}} MB',
  'Take a photo now, crop before it attaches': 'ابھی تصویر لیں، منسلک ہونے سے پہلے تراشیں',
  'Pick images already on this device': 'اس آلے میں موجود تصاویر چنیں',
  'Paste a copied image straight into the message': 'کاپی کی گئی تصویر سیدھی پیغام میں پیسٹ کریں',
  '{{p0}} of {{p1}} attached': '{{p1}} میں سے {{p0}} منسلک',
  '{{p0}} slots left': 'باقی جگہیں: {{p0}}',
  'Remove one to add another': 'نیا شامل کرنے کے لیے ایک ہٹائیں',
  'Library image': 'میڈیا مجموعہ کی تصویر',
  'Library file': 'میڈیا مجموعہ کی فائل',
  'No recipes found': 'کوئی ترکیب نہیں ملی',
  'Try a different search or browse all recipes': 'کچھ اور تلاش کریں یا تمام ترکیبیں دیکھیں',
  General: 'عمومی',
  Projects: 'پروجیکٹس',
  'Attach existing files and apps': 'موجودہ فائلیں اور ایپس منسلک کریں',
  ', {{p0}} meetings': '، میٹنگز: {{p0}}',
} satisfies Translation<typeof composerTexts>;
