/*
 * Bengali labels for image generation settings, grouped into aspect ratios, sizes and quality
 * levels, plus the notice that an organisation's policy has turned generation off.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * Repeated words such as "উচ্চ" stay under separate groups, so a size and a quality level can be
 * reworded independently.
 */
export default {
  title: 'ছবির সেটিংস',
  close: 'ছবির সেটিংস বন্ধ করুন',
  aspectRatio: 'অ্যাসপেক্ট রেশিও',
  resolution: 'রেজোলিউশন',
  quality: 'মান',
  auto: 'অটো',
  generateImage: 'ছবি তৈরি করুন',
  enterpriseDisabled: 'আপনার প্রতিষ্ঠানের নীতিতে ছবি তৈরি বন্ধ আছে।',
  aspect: {
    square: 'বর্গাকার',
    landscape: 'আড়াআড়ি',
    portrait: 'লম্বালম্বি',
    standard: 'সাধারণ',
    photo: 'ফটো',
    tallPhoto: 'লম্বা ফটো',
    instagram: 'Instagram',
    print: 'প্রিন্ট',
    ultrawide: 'অতি চওড়া',
    wide: 'চওড়া',
  },
  size: {
    standard: 'সাধারণ',
    high: 'উচ্চ',
    ultra: 'আল্ট্রা',
  },
  qualityLevel: {
    low: 'কম',
    medium: 'মাঝারি',
    high: 'উচ্চ',
  },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
