/*
 * Gives the Bengali text for notification preferences. It covers push and permission failures,
 * muting by category, and leaving with unsaved changes.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * Ticks work in reverse here: muteDescription tells the user that a ticked channel will not
 * deliver that category. Keep this sense if the wording changes, or users will switch off what
 * they meant to keep.
 */
export default {
  unsaved: 'পরিবর্তন সেভ করা হয়নি',
  pushFailed: 'এই ডিভাইসে পুশ বিজ্ঞপ্তি চালু করা যায়নি',
  permissionDenied: 'ডিভাইসের সেটিংসে Marrowtide-এর বিজ্ঞপ্তি বন্ধ আছে',
  openSettings: 'ডিভাইসের সেটিংস খুলুন',
  permissionFailed: 'বিজ্ঞপ্তির অনুমতি যাচাই করা যায়নি',
  unavailable: 'আপনার বিজ্ঞপ্তির সেটিংস লোড করা যায়নি',
  muteTitle: 'বিভাগ অনুযায়ী মিউট করুন',
  muteDescription: 'যে মাধ্যমে টিক দেবেন, সেখানে ওই বিভাগের বিজ্ঞপ্তি আসবে না।',
  keepEditing: 'সম্পাদনা চালিয়ে যান',
  discard: 'পরিবর্তন বাদ দিন',
  done: 'হয়ে গেছে',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
