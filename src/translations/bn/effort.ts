/*
 * Bengali wording for choosing an effort level, with a label and a hint per level. Notices exist
 * for the quality and balanced levels alone, so a lookup there for savings or custom finds no
 * entry.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

export default {
  title: 'প্রচেষ্টার মাত্রা',
  subtitle: 'প্রতিটি উত্তরে কতটা প্রচেষ্টা চান?',
  labels: {
    savings: 'সাশ্রয়',
    balanced: 'ভারসাম্য',
    quality: 'সেরা মান',
    custom: 'কাস্টম',
  },
  hints: {
    savings: 'হালকা ও দ্রুত মডেল, সবচেয়ে কম খরচ',
    balanced: 'রোজকার কাজের জন্য দক্ষ মডেল',
    quality: 'কঠিনতম কাজের জন্য সবচেয়ে শক্তিশালী মডেল',
    custom: 'আপনার নিজের বেছে নেওয়া মডেল',
  },
  notice: {
    quality: {
      title: 'সেরা মানের মাত্রা চালু আছে',
      body: 'উত্তর দেয় সবচেয়ে শক্তিশালী মডেল। এতে সময় বেশি লাগে, আপনার কোটাও বেশি খরচ হয়।',
    },
    balanced: {
      title: 'ভারসাম্যের মাত্রা চালু আছে',
      body: 'উত্তর দেয় রোজকার মডেল, দরকার হলে আরও শক্তিশালী মডেল কাজটি নেয়।',
    },
    gotIt: 'বুঝেছি',
    dismiss: 'নোটিশ সরান',
  },
  routes: {
    // A count of 3 gives "3টি মডেল"; the noun stays the same after the counter, so no plural
    // branch is needed.
    count: (count) => `${count}টি মডেল`,
  },
} satisfies Translation<typeof getEffortCopy>;
