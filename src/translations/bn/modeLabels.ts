/*
 * Bengali names for the modes a message can use, with extra hints for build and deck that say what
 * each one produces.
 */
import type { Translation } from '@/i18n/copy';
import type { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';

export default {
  title: 'মোড',
  browseAll: 'সব মডেল দেখুন',
  forThisMessage: 'এই মেসেজের জন্য',
  chat: 'চ্যাট',
  thinking: 'ভাবনা',
  plan: 'প্ল্যান তৈরি করুন',
  image: 'ছবি',
  video: 'ভিডিও',
  music: 'সংগীত',
  speech: 'কণ্ঠস্বর',
  research: 'গবেষণা',
  build: 'বিল্ড',
  deck: 'প্রেজেন্টেশন',
  buildHint: 'সাইট, অ্যাপ বা চালু প্রোটোটাইপ',
  deckHint: 'এই আলাপ থেকে তৈরি স্লাইড',
} satisfies Translation<typeof getModeLabelsCopy>;
