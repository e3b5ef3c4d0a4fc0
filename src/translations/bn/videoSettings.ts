/*
 * Bengali text for the video settings: length, resolution, aspect ratio, sound, the estimated
 * wait, and a notice when policy turns generation off.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'ভিডিওর সেটিংস',
  close: 'ভিডিওর সেটিংস বন্ধ করুন',
  duration: 'দৈর্ঘ্য',
  // Takes whole seconds as a plain count: 8 gives "8 সেকেন্ড".
  seconds: (count) => `${count} সেকেন্ড`,
  resolution: 'রেজোলিউশন',
  fullHd: 'ফুল HD',
  nativeTier: 'মূল স্তর',
  ultraHd: 'আল্ট্রা HD',
  aspectRatio: 'অ্যাসপেক্ট রেশিও',
  generateAudio: 'অডিও তৈরি করুন',
  includeAudio: 'ভিডিওতে শব্দও থাকবে',
  // The time arrives as finished wording with its unit; the colon lets it follow without a Bengali
  // suffix.
  estimatedTime: (time) => `তৈরি হতে আনুমানিক সময়: ${time}`,
  generate: 'ভিডিও তৈরি করুন',
  disabledByPolicy: 'আপনার প্রতিষ্ঠানের নীতিতে ভিডিও তৈরি বন্ধ আছে।',
} satisfies Translation<typeof getVideoSettingsCopy>;
