/*
 * Provides Malay text for editing notification preferences: unsaved changes, device permission
 * problems and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The muting text says that ticking a channel stops a category there, so a ticked box means off.
 * Keep that sense when rewording.
 */
export default {
  unsaved: 'Perubahan belum disimpan',
  pushFailed: 'Tidak dapat menyediakan pemberitahuan tolak pada peranti ini',
  permissionDenied: 'Pemberitahuan untuk Marrowtide dimatikan dalam tetapan peranti anda',
  openSettings: 'Buka tetapan peranti',
  permissionFailed: 'Tidak dapat menyemak kebenaran pemberitahuan',
  unavailable: 'Tidak dapat memuatkan tetapan pemberitahuan anda',
  muteTitle: 'Senyapkan mengikut kategori',
  muteDescription: 'Tandakan saluran untuk berhenti menerima kategori itu melaluinya.',
  keepEditing: 'Terus menyunting',
  discard: 'Buang perubahan',
  done: 'Selesai',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
