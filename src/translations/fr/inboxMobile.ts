/*
 * French texts for the notification inbox; "Non lue" is feminine because it describes a
 * notification.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Impossible de charger les notifications',
  unread: 'Non lue',
  markUnread: 'Marquer comme non lue',
  notifications: 'Notifications',
  actionFailed: 'Impossible de mettre à jour cette notification',
} satisfies Translation<typeof getInboxMobileTexts>;
