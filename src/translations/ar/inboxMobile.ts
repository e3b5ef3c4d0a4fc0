/*
 * Supplies Arabic wording for the notification inbox, with separate failures for loading the list
 * and updating one notification.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'تعذّر تحميل الإشعارات',
  unread: 'غير مقروء',
  markUnread: 'تعيين كغير مقروء',
  notifications: 'الإشعارات',
  actionFailed: 'تعذّر تحديث هذا الإشعار',
} satisfies Translation<typeof getInboxMobileTexts>;
