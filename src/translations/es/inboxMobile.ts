/*
 * Gives the Spanish texts of the notification inbox, covering labels, an action and two failure
 * messages.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

/**
 * The failures differ in scope: "unavailable" concerns loading the list, "actionFailed" a single
 * notification.
 */
export default {
  unavailable: 'No se pudieron cargar las notificaciones',
  unread: 'Sin leer',
  markUnread: 'Marcar como no leída',
  notifications: 'Notificaciones',
  actionFailed: 'No se pudo actualizar esta notificación',
} satisfies Translation<typeof getInboxMobileTexts>;
