/*
 * Bengali text for microphone permission, a missing microphone and dictation that stopped. Titles
 * and bodies come in pairs under one key stem; the ended pair says that speech so far is still
 * being written out.
 */
import type { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'agent.service': 'পরিষেবা',
  'voice.permissionTitle': 'মাইক্রোফোনের অনুমতি',
  'voice.permissionBody': 'কথা বলতে মাইক্রোফোনের অনুমতি দিন।',
  'voice.openSettings': 'সেটিংস খুলুন',
  'voice.missingTitle': 'কোনো মাইক্রোফোন পাওয়া যায়নি',
  'voice.missingBody': 'মাইক্রোফোন সংযুক্ত করে আবার চেষ্টা করুন।',
  'voice.record': 'ভয়েস মেসেজ রেকর্ড করুন',
  'voice.endedTitle': 'বলে লেখা থেমে গেছে',
  'voice.endedBody': 'এ পর্যন্ত আপনি যা বলেছেন তা লেখা হচ্ছে। চালিয়ে যেতে মাইক্রোফোনে ট্যাপ করুন।',
} satisfies Translation<typeof getIosChatRuntimeCopy>;
