/*
 * Nigerian Pidgin text for a notification inbox on mobile.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

/**
 * unread describes a state, while markUnread is the action that sets it.
 */
export default {
  unavailable: 'We no fit load notifications',
  unread: 'Wey you never read',
  markUnread: 'Mark say you never read am',
  notifications: 'Notifications',
  actionFailed: 'We no fit update this notification',
} satisfies Translation<typeof getInboxMobileTexts>;
