/*
 * Maps codes used for contexts to Bengali words: subject categories, source types, sync targets
 * and schedules. Codes stay in English, and two may share a label, as folder and mailfolder do.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Each schedule has a short and a full form. They can coincide, as for 1h, or differ, as for 7d,
 * which is "weekly" in short and "every 7 days" in full, so both fields are filled even when
 * equal.
 */
export default {
  categories: {
    development: 'ডেভেলপমেন্ট',
    marketing: 'মার্কেটিং',
    design: 'ডিজাইন',
    legal: 'আইন',
    finance: 'অর্থ',
    education: 'শিক্ষা',
    science: 'বিজ্ঞান',
    health: 'স্বাস্থ্য',
    business: 'ব্যবসা',
    writing: 'লেখালেখি',
    data: 'ডেটা ও বিশ্লেষণ',
    other: 'অন্যান্য',
    general: 'সাধারণ',
  },
  sourceTypes: {
    page: 'ওয়েব পেজ',
    sitemap: 'সাইটম্যাপ',
    webhook: 'পুশ উৎস',
  },
  targetKinds: {
    folder: 'ফোল্ডার',
    file: 'ফাইল',
    repo: 'রিপোজিটরি',
    database: 'ডেটাবেস',
    page: 'পেজ',
    team: 'টিম',
    channel: 'চ্যানেল',
    label: 'লেবেল',
    mailfolder: 'ফোল্ডার',
  },
  schedules: {
    '1h': {
      short: 'প্রতি ঘণ্টায়',
      full: 'প্রতি ঘণ্টায়',
    },
    '6h': {
      short: 'প্রতি ৬ ঘণ্টা',
      full: 'প্রতি ৬ ঘণ্টায়',
    },
    '24h': {
      short: 'প্রতিদিন',
      full: 'প্রতি ২৪ ঘণ্টায়',
    },
    '7d': {
      short: 'সাপ্তাহিক',
      full: 'প্রতি ৭ দিনে',
    },
  },
} satisfies Translation<typeof getContextVocabulary>;
