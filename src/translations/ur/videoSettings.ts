/*
 * Holds the Urdu labels for video generation settings: duration, resolution, aspect ratio, audio
 * and the policy notice.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'ویڈیو کی ترتیبات',
  close: 'ویڈیو کی ترتیبات بند کریں',
  duration: 'دورانیہ',
  // Singular and plural share one word here, so 1 and 8 need no branch.
  seconds: (count) => `${count} سیکنڈ`,
  resolution: 'ریزولوشن',
  fullHd: 'فل ایچ ڈی',
  nativeTier: 'اصل درجہ',
  ultraHd: 'الٹرا ایچ ڈی',
  aspectRatio: 'طول و عرض کا تناسب',
  generateAudio: 'آڈیو بنائیں',
  includeAudio: 'ویڈیو میں آڈیو شامل کریں',
  // Takes a time already worded for display and adds it after the label.
  estimatedTime: (time) => `تیاری کا متوقع وقت: ${time}`,
  generate: 'ویڈیو بنائیں',
  disabledByPolicy: 'آپ کے ادارے کی پالیسی کے تحت ویڈیو بنانا بند ہے۔',
} satisfies Translation<typeof getVideoSettingsCopy>;
