/*
 * Brazilian Portuguese labels and failure messages for a notification inbox, held to the shape of
 * the copy that getInboxMobileTexts supplies.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Não foi possível carregar as notificações',
  unread: 'Não lida',
  markUnread: 'Marcar como não lida',
  notifications: 'Notificações',
  actionFailed: 'Não foi possível atualizar esta notificação',
} satisfies Translation<typeof getInboxMobileTexts>;
