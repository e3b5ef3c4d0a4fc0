/*
 * Bengali labels for the notifications inbox, with separate messages for a failed load and a
 * failed update.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'বিজ্ঞপ্তি লোড করা যায়নি',
  unread: 'অপঠিত',
  markUnread: 'অপঠিত হিসেবে চিহ্নিত করুন',
  notifications: 'বিজ্ঞপ্তি',
  actionFailed: 'এই বিজ্ঞপ্তি আপডেট করা যায়নি',
} satisfies Translation<typeof getInboxMobileTexts>;
