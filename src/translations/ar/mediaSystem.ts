/*
 * Groups the Arabic text for video and audio playback, service health alerts and the required app
 * update.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * {count} and {message} have single braces and sit in plain strings, so they must stay
 * untranslated for the code that fills them. Putting the number after a colon avoids Arabic plural
 * forms.
 */
export default {
  video: {
    pause: 'إيقاف الفيديو مؤقتًا',
    play: 'تشغيل الفيديو',
    unmute: 'إلغاء كتم الفيديو',
    mute: 'كتم الفيديو',
  },
  audio: { failedToLoad: 'تعذّر تحميل الصوت', response: 'رد صوتي' },
  serviceHealth: {
    featuresAffected: 'الميزات المتأثرة: {count}',
    someFeaturesMayHaveIssues: 'قد تواجه بعض الميزات مشكلات',
    down: 'المتوقفة: {count}',
    degraded: 'ضعيفة الأداء: {count}',
    more: 'المزيد',
    less: 'أقل',
    unavailable: 'غير متاح',
    slower: 'أبطأ',
    dismissAlert: 'تجاهل التنبيه',
    alertLabel: 'تنبيه حالة الخدمة: {message}',
  },
  update: {
    required: 'يلزم التحديث',
    description: 'يتوفر إصدار جديد من Marrowtide. حدّث التطبيق للمتابعة.',
    updateApp: 'تحديث التطبيق',
  },
} satisfies MediaSystemCopy;
