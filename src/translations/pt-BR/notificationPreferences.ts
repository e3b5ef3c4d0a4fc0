/*
 * Brazilian Portuguese messages for editing notification preferences: unsaved changes, device
 * permission problems and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The mute description fixes the meaning of a mark: marking a channel stops the category there
 * instead of enabling it, so a reworded text must keep that direction.
 */
export default {
  unsaved: 'Alterações não salvas',
  pushFailed: 'Não foi possível configurar as notificações push neste dispositivo',
  permissionDenied: 'As notificações do Marrowtide estão desativadas nas configurações do dispositivo',
  openSettings: 'Abrir as configurações do dispositivo',
  permissionFailed: 'Não foi possível verificar a permissão de notificações',
  unavailable: 'Não foi possível carregar suas configurações de notificações',
  muteTitle: 'Silenciar por categoria',
  muteDescription: 'Marque um canal para não receber essa categoria por ele.',
  keepEditing: 'Continuar editando',
  discard: 'Descartar alterações',
  done: 'Pronto',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
