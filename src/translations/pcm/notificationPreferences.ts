/*
 * Pidgin text for editing notification preferences, covering unsaved changes, device permission
 * and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * Mute wording is inverted compared with a usual opt-in: muteDescription tells people that ticking
 * a channel stops that category there, so a ticked box must mean muted.
 */
export default {
  unsaved: 'Changes wey never save',
  pushFailed: 'We no fit set up push notifications for this device',
  permissionDenied: 'Notifications for Marrowtide dey off for your device settings',
  openSettings: 'Open device settings',
  permissionFailed: 'We no fit check the permission for notifications',
  unavailable: 'We no fit load your notification settings',
  muteTitle: 'Mute by category',
  muteDescription: 'Tick channel make that category no reach you there again.',
  keepEditing: 'Continue to edit',
  discard: 'Throway changes',
  done: 'E don do',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
