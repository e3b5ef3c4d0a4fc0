/*
 * Labels the image generation settings in Arabic: aspect ratio, resolution and quality choices,
 * plus the message for generation disabled by policy.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * size.standard is feminine to agree with الدقة, while aspect.standard is masculine, so the two
 * cannot share one value. The qualityLevel words are feminine to agree with الجودة.
 */
export default {
  title: 'إعدادات الصورة',
  close: 'إغلاق إعدادات الصورة',
  aspectRatio: 'نسبة الأبعاد',
  resolution: 'الدقة',
  quality: 'الجودة',
  auto: 'تلقائي',
  generateImage: 'إنشاء صورة',
  enterpriseDisabled: 'إنشاء الصور معطّل بموجب سياسة مؤسستك.',
  aspect: {
    square: 'مربع',
    landscape: 'أفقي',
    portrait: 'عمودي',
    standard: 'قياسي',
    photo: 'صورة',
    tallPhoto: 'صورة طولية',
    instagram: 'Instagram',
    print: 'طباعة',
    ultrawide: 'فائق العرض',
    wide: 'عريض',
  },
  size: { standard: 'قياسية', high: 'عالية', ultra: 'فائقة' },
  qualityLevel: { low: 'منخفضة', medium: 'متوسطة', high: 'عالية' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
