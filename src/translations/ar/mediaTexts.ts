/*
 * Maps English media loading and retry messages to Arabic by their English text.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The keys with didn’t contain a curly apostrophe; a straight one would be a different key.
 */
export default {
  'Cover art': 'صورة الغلاف',
  'Image didn’t load': 'لم تُحمّل الصورة',
  'Video didn’t load': 'لم يُحمّل الفيديو',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'ربما انتهت صلاحية الرابط الموقّع. إعادة المحاولة تجدّد توقيعه، أما الملف فما زال على الخادم.',
  Retry: 'إعادة المحاولة',
  'Retry loading image': 'إعادة تحميل الصورة',
  'Retry loading video': 'إعادة تحميل الفيديو',
} satisfies Translation<typeof mediaTexts>;
