/*
 * Explains in Urdu how a prompt controls generated music, and labels the generate button and the
 * policy notice.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // Starts with a space because hint joins its argument straight onto the word for duration. With
  // 30 seconds, the bracketed note follows that word with one space between; an empty limit leaves
  // no gap before the comma.
  limit: (seconds) => ` (اس ماڈل میں تقریباً ${seconds} سیکنڈ تک)`,
  hint: (limit) =>
    `دورانیہ${limit}، رفتار، سُر، صنف اور یہ کہ صرف ساز ہوں یا گائیکی بھی، سب آپ کے پرامپٹ سے طے ہوتا ہے (مثلاً ”ایک پرجوش لو فائی سازینہ لوپ، 90 BPM“)۔ Lyria میں ان کی الگ ترتیبات نہیں ہیں، یہ MP3 فائل دیتا ہے۔ مخصوص بول گوانے کے لیے انہیں [Verse] / [Chorus] ٹیگز کے نیچے لکھیں۔ کسی اصل گانے، فنکار یا بینڈ کا نام نہ لیں: Google ایسی درخواستیں رد کر دیتا ہے۔`,
  generate: 'موسیقی بنائیں',
  disabledByPolicy: 'آپ کے ادارے کی پالیسی کے تحت موسیقی بنانا بند ہے۔',
} satisfies Translation<typeof getMusicSettingsCopy>;
