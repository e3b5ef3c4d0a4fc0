/*
 * Gives Nepali labels for a notification inbox, including failures to load notifications or update
 * one of them.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'सूचनाहरू लोड गर्न सकिएन',
  unread: 'नपढिएको',
  markUnread: 'नपढिएको चिन्ह लगाउनुहोस्',
  notifications: 'सूचनाहरू',
  actionFailed: 'यो सूचना अद्यावधिक गर्न सकिएन',
} satisfies Translation<typeof getInboxMobileTexts>;
