/*
 * Supplies German texts for editing notification preferences: unsaved changes, device permission
 * problems and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The mute wording is inverted compared with a usual switch: ticking a channel stops the category
 * from arriving there. A control that treats a tick as "enabled" would contradict muteDescription.
 */
export default {
  unsaved: 'Nicht gespeicherte Änderungen',
  pushFailed: 'Push-Mitteilungen konnten auf diesem Gerät nicht eingerichtet werden',
  permissionDenied: 'Mitteilungen für Marrowtide sind in den Geräteeinstellungen ausgeschaltet',
  openSettings: 'Geräteeinstellungen öffnen',
  permissionFailed: 'Die Berechtigung für Mitteilungen konnte nicht geprüft werden',
  unavailable: 'Deine Mitteilungseinstellungen konnten nicht geladen werden',
  muteTitle: 'Nach Kategorie stummschalten',
  muteDescription: 'Hake einen Kanal an, damit dich diese Kategorie dort nicht mehr erreicht.',
  keepEditing: 'Weiter bearbeiten',
  discard: 'Änderungen verwerfen',
  done: 'Fertig',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
