/*
 * Provides the Bengali text for a tab that lists contexts and lets the user create, share or
 * delete them. Relative times and counts are functions, and errors, the empty state, deletion and
 * creation each have their own object.
 */
import type { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'প্রসঙ্গ',
  documentCount: (count) => `${count}টি ডকুমেন্ট`,
  justNow: 'এইমাত্র',
  yesterday: 'গতকাল',
  // Minutes, hours and days take any number without a plural form, so 1 and 5 differ only in the
  // digit. The caller picks the unit; justNow and yesterday cover the cases worded without a
  // number.
  minutesAgo: (count) => `${count} মিনিট আগে`,
  hoursAgo: (count) => `${count} ঘণ্টা আগে`,
  daysAgo: (count) => `${count} দিন আগে`,
  menuShare: 'শেয়ার করুন',
  menuDelete: 'মুছুন',
  contextActions: 'প্রসঙ্গের অপশন',
  community: 'কমিউনিটি',
  browseMarketplaceDescription: 'অন্যদের প্রকাশ করা প্রসঙ্গ খুঁজুন',
  errors: {
    title: 'কিছু একটা সমস্যা হয়েছে',
    load: 'আপনার প্রসঙ্গ লোড করা যায়নি',
    unequip: 'প্রসঙ্গ সরানো যায়নি। আবার চেষ্টা করুন।',
    create: 'প্রসঙ্গ তৈরি করা যায়নি। আবার চেষ্টা করুন।',
    delete: 'প্রসঙ্গ মোছা যায়নি। আবার চেষ্টা করুন।',
  },
  empty: {
    title: 'আপনার প্রথম প্রসঙ্গ তৈরি করুন',
    description: 'ডকুমেন্ট এক জায়গায় রাখুন, তারপর যেকোনো চ্যাটে @ লিখে সেগুলো নিয়ে প্রশ্ন করুন।',
    action: 'প্রসঙ্গ তৈরি করুন',
  },
  delete: {
    title: 'প্রসঙ্গ মুছবেন?',
    confirm: 'মুছুন',
    // Names the context and warns that its documents go with it and cannot be brought back.
    message: (name) => `“${name}” ও এর সব ডকুমেন্ট মুছে যাবে। আর ফেরানো যাবে না।`,
  },
  create: {
    title: 'নতুন প্রসঙ্গ',
    action: 'প্রসঙ্গ তৈরি করুন',
    name: 'নাম',
    namePlaceholder: 'পণ্য গবেষণা',
    description: 'বিবরণ',
    descriptionPlaceholder: 'এটি কী কাজে লাগবে? (ঐচ্ছিক)',
    icon: 'আইকন',
    color: 'রং',
    // Puts the word for icon before the emoji, so the label has readable text as well as the
    // symbol.
    selectIcon: (emoji) => `আইকন ${emoji}`,
    selectColor: (name) => `রং ${name}`,
  },
} satisfies Translation<typeof getContextsTabCopy>;
