/*
 * Supplies Japanese text for the notification inbox, including its load and update failures.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: '通知を読み込めませんでした',
  unread: '未読',
  markUnread: '未読にする',
  notifications: '通知',
  actionFailed: 'この通知を更新できませんでした',
} satisfies Translation<typeof getInboxMobileTexts>;
