/*
 * Indonesian messages for editing notification preferences: unsaved changes, device permission
 * problems and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The mute wording is inverted compared with a usual opt-in list: `muteDescription` says a ticked
 * channel is one the category is not sent to.
 */
export default {
  unsaved: 'Perubahan belum disimpan',
  pushFailed: 'Gagal menyiapkan notifikasi push di perangkat ini',
  permissionDenied: 'Notifikasi Marrowtide dimatikan di pengaturan perangkat Anda',
  openSettings: 'Buka pengaturan perangkat',
  permissionFailed: 'Gagal memeriksa izin notifikasi',
  unavailable: 'Gagal memuat pengaturan notifikasi Anda',
  muteTitle: 'Bisukan per kategori',
  muteDescription: 'Centang saluran agar kategori itu tidak dikirim ke sana.',
  keepEditing: 'Lanjut mengedit',
  discard: 'Buang perubahan',
  done: 'Selesai',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
