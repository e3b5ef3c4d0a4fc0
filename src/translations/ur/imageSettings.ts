/*
 * Labels the image generation settings in Urdu: shape, resolution and quality. The aspect, size
 * and qualityLevel groups have separate keys even where the Urdu word matches, as with standard in
 * aspect and size, so one can be reworded without touching the other. The quality string is a
 * heading, while qualityLevel holds its choices.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

export default {
  title: 'تصویر کی ترتیبات',
  close: 'تصویر کی ترتیبات بند کریں',
  aspectRatio: 'طول و عرض کا تناسب',
  resolution: 'ریزولوشن',
  quality: 'معیار',
  auto: 'خودکار',
  generateImage: 'تصویر بنائیں',
  enterpriseDisabled: 'آپ کے ادارے کی پالیسی کے تحت تصاویر بنانا بند ہے۔',
  aspect: {
    square: 'مربع',
    landscape: 'افقی',
    portrait: 'عمودی',
    standard: 'معیاری',
    photo: 'تصویر',
    tallPhoto: 'لمبی تصویر',
    instagram: 'Instagram',
    print: 'پرنٹ',
    ultrawide: 'بہت چوڑا',
    wide: 'چوڑا',
  },
  size: { standard: 'معیاری', high: 'اعلیٰ', ultra: 'اعلیٰ ترین' },
  qualityLevel: { low: 'کم', medium: 'درمیانہ', high: 'اعلیٰ' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
