/*
 * Supplies the Russian wording for notification preferences: muting by category, the
 * unsaved-changes choices and the failure messages. Three failures stay distinct: push setup on
 * this device, the permission check, and loading the preferences themselves.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * Ticking a channel turns its notifications off, so muteDescription has to keep that inverted
 * sense.
 */
export default {
  unsaved: 'Несохранённые изменения',
  pushFailed: 'Не удалось настроить push-уведомления на этом устройстве',
  permissionDenied: 'Уведомления Marrowtide отключены в настройках устройства',
  openSettings: 'Открыть настройки устройства',
  permissionFailed: 'Не удалось проверить разрешение на уведомления',
  unavailable: 'Не удалось загрузить настройки уведомлений',
  muteTitle: 'Отключение по категориям',
  muteDescription: 'Отметьте канал, чтобы не получать в нём уведомления этой категории.',
  keepEditing: 'Продолжить правку',
  discard: 'Отменить изменения',
  done: 'Готово',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
