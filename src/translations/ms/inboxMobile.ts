import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Tidak dapat memuatkan pemberitahuan',
  unread: 'Belum dibaca',
  markUnread: 'Tandakan belum dibaca',
  notifications: 'Pemberitahuan',
  actionFailed: 'Tidak dapat mengemas kini pemberitahuan ini',
} satisfies Translation<typeof getInboxMobileTexts>;
