/*
 * Covers the Bengali text of the sheet where a user adds contexts, meetings, apps and recipes to a
 * message and sets how much is asked before planning.
 */
import type { getComposerToolsSheetCopy } from '@/chat/composer/tools/composerToolsSheet.copy';
import type { Translation } from '@/i18n/copy';

/**
 * planLabels and planBlurbs share the keys off, auto and thorough, so each option has both a name
 * and an explanation; a new option needs an entry in both.
 */
export default {
  composer: 'মেসেজ',
  sendingWith: 'সঙ্গে যাবে',
  add: 'যোগ করুন',
  open: 'খুলুন',
  done: 'হয়ে গেছে',
  beforeIPlan: 'প্ল্যান করার আগে',
  yourContexts: 'আপনার প্রসঙ্গ',
  yourMeetings: 'আপনার মিটিং',
  favoritesAndYours: 'পছন্দের ও আপনার',
  noRecipesTitle: 'এখনও কোনো রেসিপি নেই',
  connected: (count) => `${count}টি সংযুক্ত`,
  pending: (count) => `${count}টি বাকি`,
  planLabels: {
    off: 'কখনও না',
    auto: 'দরকার হলে',
    thorough: 'বিস্তারিত',
  },
  planBlurbs: {
    off: 'সঙ্গে সঙ্গে খসড়া হবে। প্রতিটি আন্দাজ তবু অনুমান হিসেবে দেখা যাবে।',
    auto: 'শুধু যার উত্তর আপনার প্রসঙ্গ, মিটিং ও ফাইলে নেই।',
    thorough: 'বেশি প্রশ্ন, আরও নিখুঁত প্ল্যান। বারবার করার কাজের জন্য সেরা।',
  },
} satisfies Translation<typeof getComposerToolsSheetCopy>;
