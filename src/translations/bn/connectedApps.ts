/*
 * Contains the Bengali text for connecting outside apps and browsing them by category. Actions on
 * one app are functions of its name, while the marketplace object holds search, filter and
 * empty-state wording.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  connectApp: (name) => `${name} সংযুক্ত করুন`,
  // The hyphen separates the name from its possessive ending, so the ending need not be fitted to
  // the last letter of each app name.
  disconnectApp: (name) => `${name}-এর সংযোগ বিচ্ছিন্ন করুন`,
  cancelConnection: (name) => `${name} সংযুক্ত করা থামান`,
  closePage: 'কানেক্ট হয়েছে? Marrowtide-এ ফিরতে এই পেজ বন্ধ করুন।',
  disconnect: 'বিচ্ছিন্ন করুন',
  pending: 'অপেক্ষমাণ',
  refresh: 'রিফ্রেশ করুন',
  marketplace: {
    title: 'সংযুক্ত টুল',
    close: 'সংযুক্ত টুল বন্ধ করুন',
    searchPlaceholder: 'অ্যাপ খুঁজুন',
    integrations: 'অ্যাপের বিভাগ',
    filters: {
      connected: 'সংযুক্ত',
      clear: 'খোঁজ মুছুন',
    },
    categoryLabels: {
      all: 'সব বিভাগ',
      productivity: 'উৎপাদনশীলতা',
      communication: 'যোগাযোগ',
      'developer-tools': 'ডেভেলপার টুল',
      'project-management': 'প্রজেক্ট ব্যবস্থাপনা',
      storage: 'স্টোরেজ',
      crm: 'গ্রাহক সম্পর্ক',
      social: 'সোশ্যাল মিডিয়া',
      design: 'ডিজাইন',
      support: 'গ্রাহক সহায়তা',
      finance: 'অর্থ',
    },
    // Only the formatted count is shown; passing 1200 and "1,200" gives "1,200টি অ্যাপ".
    results: (_count, formatted) => `${formatted}টি অ্যাপ`,
    failedToLoad: 'অ্যাপ লোড করা যায়নি।',
    noToolsFound: 'কোনো অ্যাপ পাওয়া যায়নি',
    // The search text is quoted as typed, which keeps it apart from the sentence around it.
    noResultsFor: (search) => `“${search}”-এর সঙ্গে কিছু মেলেনি।`,
    noToolsInCategory: 'এই বিভাগে এখনও কোনো অ্যাপ নেই।',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
