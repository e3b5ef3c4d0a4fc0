/*
 * Holds the wording that the notification settings screen reads through `useCopy`: the notices
 * about permission and registration, the titles of the sheets, and the question about unsaved
 * changes.
 */
import { defineCopy } from '@/i18n/copy';

export const getNotificationPreferencesCopy = defineCopy('notificationPreferences', {
  unsaved: 'Unsaved changes',
  pushFailed: 'Couldn’t set up push notifications on this device',
  permissionDenied: 'Notifications are turned off for Marrowtide in your device’s settings',
  openSettings: 'Open device settings',
  permissionFailed: 'Couldn’t check the permission for notifications',
  unavailable: 'Couldn’t load your notification settings',
  muteTitle: 'Mute by category',
  muteDescription: 'Tick a channel to stop that category from reaching you there.',
  keepEditing: 'Keep editing',
  discard: 'Discard changes',
  done: 'Done',
});
