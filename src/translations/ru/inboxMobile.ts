/*
 * Supplies the Russian texts for a mobile notification inbox: its labels, the action to mark an
 * item unread, and separate messages for a failed load and a failed update.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Не удалось загрузить уведомления',
  unread: 'Непрочитанные',
  markUnread: 'Отметить непрочитанным',
  notifications: 'Уведомления',
  actionFailed: 'Не удалось обновить это уведомление',
} satisfies Translation<typeof getInboxMobileTexts>;
