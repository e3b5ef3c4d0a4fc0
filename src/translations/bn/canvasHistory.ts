/*
 * Provides the Bengali text for browsing saved canvas versions and restoring one. The restore
 * prompt has two forms: the usual one says the current draft is kept as a backup, and the other
 * warns that unsaved edits will be lost.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The noSnapshots text quotes the label “সেভ হয়েছে”, which canvasToolbar.ts uses for its saved
 * state; change both together, or the user is told to wait for words that do not appear.
 */
export default {
  versionHistory: 'সংস্করণের ইতিহাস',
  close: 'ইতিহাস বন্ধ করুন',
  noSnapshots: 'এখনও কোনো সংস্করণ সেভ হয়নি। ডকুমেন্ট সম্পাদনা করে “সেভ হয়েছে” দেখা পর্যন্ত অপেক্ষা করুন।',
  restore: 'ফিরিয়ে আনুন',
  restoreVersionA11y: 'এই সংস্করণ ফিরিয়ে আনুন',
  restoreVersionTitle: 'এই সংস্করণ ফিরিয়ে আনবেন?',
  restoreBackupDescription: 'আপনার বর্তমান খসড়া ব্যাকআপ হিসেবে সেভ থাকবে, চাইলে সেখানে ফিরতে পারবেন।',
  unsavedTitle: 'আপনার সর্বশেষ সম্পাদনা সেভ হয়নি',
  unsavedDescription: 'সেগুলোর ব্যাকআপ নেওয়া যায়নি। এই সংস্করণ ফিরিয়ে আনলে সেগুলো হারিয়ে যাবে।',
  restoreAnyway: 'তবুও ফিরিয়ে আনুন',
  draftOutOfDateTitle: 'খসড়াটি পুরোনো',
  draftOutOfDateDescription:
    'অন্য একটি সেশনে এই ক্যানভাস বদলানো হয়েছে। বর্তমান সংস্করণ আবার লোড হয়েছে — আবার ফিরিয়ে আনার চেষ্টা করুন।',
  today: 'আজ',
  yesterday: 'গতকাল',
  reasons: {
    draft_created: 'ক্যানভাস তৈরি হয়েছে',
    assistant_update: 'AI-এর পরামর্শ',
    manual_edit: 'নিজের সম্পাদনা',
    artifact_published: 'প্রকাশিত',
    restore_backup: 'ফেরানোর আগের ব্যাকআপ',
    restore_applied: 'ফিরিয়ে আনা হয়েছে',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
