/*
 * Supplies the Spanish texts for editing notification preferences: unsaved changes, device
 * permission and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * A denied permission and a failed permission check have separate messages, since only the first
 * says notifications are off. In the mute text, ticking a channel stops that category there, so a
 * mark means muted, not enabled.
 */
export default {
  unsaved: 'Cambios sin guardar',
  pushFailed: 'No se pudieron configurar las notificaciones push en este dispositivo',
  permissionDenied: 'Las notificaciones de Marrowtide están desactivadas en los ajustes del dispositivo',
  openSettings: 'Abrir los ajustes del dispositivo',
  permissionFailed: 'No se pudo comprobar el permiso de notificaciones',
  unavailable: 'No se pudieron cargar tus ajustes de notificaciones',
  muteTitle: 'Silenciar por categoría',
  muteDescription: 'Marca un canal para dejar de recibir esa categoría por él.',
  keepEditing: 'Seguir editando',
  discard: 'Descartar cambios',
  done: 'Listo',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
