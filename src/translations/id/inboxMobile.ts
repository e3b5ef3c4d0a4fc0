/*
 * Gives Indonesian labels for the notification inbox, with separate messages for failing to load
 * it and failing to update one item.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'Gagal memuat notifikasi',
  unread: 'Belum dibaca',
  markUnread: 'Tandai belum dibaca',
  notifications: 'Notifikasi',
  actionFailed: 'Gagal memperbarui notifikasi ini',
} satisfies Translation<typeof getInboxMobileTexts>;
