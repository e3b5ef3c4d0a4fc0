/*
 * German text for notifications on mobile: loading and update errors, the unread filter and the
 * action that marks an entry as unread.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Die Mitteilungen konnten nicht geladen werden',
  unread: 'Ungelesen',
  markUnread: 'Als ungelesen markieren',
  notifications: 'Mitteilungen',
  actionFailed: 'Diese Mitteilung konnte nicht aktualisiert werden',
} satisfies Translation<typeof getInboxMobileTexts>;
