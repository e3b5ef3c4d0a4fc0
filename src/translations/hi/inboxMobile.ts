/*
 * Gives the Hindi wording for a notification inbox, including separate messages for a failed load
 * and a failed update.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'सूचनाएँ लोड नहीं हो सकीं',
  unread: 'अपठित',
  markUnread: 'अपठित चिह्नित करें',
  notifications: 'सूचनाएँ',
  actionFailed: 'यह सूचना अपडेट नहीं हो सकी',
} satisfies Translation<typeof getInboxMobileTexts>;
