/*
 * Supplies the Arabic wording for a video settings dialog. Fixed labels are plain strings, while
 * text that carries a value is built by a small function.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'إعدادات الفيديو',
  close: 'إغلاق إعدادات الفيديو',
  duration: 'المدة',
  // The number leads and the abbreviated unit follows, so 8 gives "8 ث".
  seconds: (count) => `${count} ث`,
  resolution: 'الدقة',
  fullHd: 'دقة عالية كاملة',
  nativeTier: 'الدقة الأصلية',
  ultraHd: 'دقة فائقة',
  aspectRatio: 'نسبة الأبعاد',
  generateAudio: 'إنشاء صوت',
  includeAudio: 'تضمين الصوت في الفيديو',
  estimatedTime: (time) => `الوقت المقدّر للإنشاء: ${time}`,
  generate: 'إنشاء فيديو',
  disabledByPolicy: 'إنشاء الفيديو معطّل بموجب سياسة مؤسستك.',
} satisfies Translation<typeof getVideoSettingsCopy>;
