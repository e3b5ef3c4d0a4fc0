import type { ChatRuntimeTexts } from '@/i18n/chatRuntime.copy';

const texts: ChatRuntimeTexts = {
  'research.starting': 'গভীর গবেষণা শুরু হচ্ছে…',
  'research.searching': 'ওয়েবে খুঁজছে…',
  'research.searchingQuery': 'খুঁজছে: {{query}}',
  'research.collecting': 'উৎস জড়ো করছে…',
  'research.found': 'একটি উৎস পাওয়া গেছে',
  'research.foundTitle': 'পাওয়া গেছে: {{title}}',
  'research.analyzing': 'উৎসগুলো বিশ্লেষণ করছে…',
  'research.synthesizing': 'ফলাফল গুছিয়ে আনছে…',
  'research.complete': 'গবেষণা শেষ',
  'research.failed': 'গবেষণা করা যায়নি',
  'research.processing': 'কাজ চলছে…',
  'research.sourcesFound': '{{count}}টি উৎস পাওয়া গেছে',
  'research.activity': 'কার্যকলাপ',
  'research.sources': 'উৎস ({{count}})',
  'research.viewAll': 'সব {{count}}টি উৎস দেখুন',
  'research.completeIncluded': 'গবেষণা শেষ — ফলাফল উত্তরে যোগ করা হয়েছে',
  'agent.service': 'পরিষেবা',
  'voice.permissionTitle': 'মাইক্রোফোনের অনুমতি',
  'voice.permissionBody': 'বলে লিখতে মাইক্রোফোনের অনুমতি দিন।',
  'voice.openSettings': 'সেটিংস খুলুন',
  'voice.record': 'ভয়েস মেসেজ রেকর্ড করুন',
  'voice.endedTitle': 'বলে লেখা থেমে গেছে',
  'voice.endedBody': 'এ পর্যন্ত আপনি যা বলেছেন তা লেখা হচ্ছে। চালিয়ে যেতে মাইক্রোফোনে ট্যাপ করুন।',
};

export default texts;
