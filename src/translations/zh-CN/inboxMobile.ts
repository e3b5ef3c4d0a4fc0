/*
 * Words the notification inbox in Simplified Chinese, including its load and update failures.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: '无法加载通知',
  unread: '未读',
  markUnread: '标为未读',
  notifications: '通知',
  actionFailed: '无法更新此通知',
} satisfies Translation<typeof getInboxMobileTexts>;
