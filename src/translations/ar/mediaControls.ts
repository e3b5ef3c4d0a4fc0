/*
 * Labels the audio player's controls and its download and speed messages in Arabic.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'الموسيقى',
  play: 'تشغيل الصوت',
  pause: 'إيقاف الصوت مؤقتًا',
  replay: 'إعادة التشغيل',
  seek: 'موضع التشغيل',
  download: 'تنزيل',
  normalRate: 'عادي',
  // The × sign is added here, so rate is passed without one: 1.5 ends in «1.5×».
  playbackSpeed: (rate) => `سرعة التشغيل، حاليًا ${rate}×`,
  savedToMusic: 'تم الحفظ في مجلد الموسيقى.',
  saveUnavailable: 'الحفظ غير متاح على هذا الجهاز.',
  downloadFailed: 'فشل تنزيل الصوت.',
  speedFailed: 'تعذّر تغيير سرعة التشغيل.',
} satisfies MediaControlsCopy;
