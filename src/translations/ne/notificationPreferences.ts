/*
 * Words the notification settings in Nepali, keeping apart three problems: permission refused on
 * the device, permission that could not be checked, and settings that failed to load.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * Ticks work in reverse here: muteDescription says that a ticked channel stops receiving that
 * category, so a rewording must not make a tick sound like switching notifications on.
 */
export default {
  unsaved: 'परिवर्तन सेभ भएका छैनन्',
  pushFailed: 'यो डिभाइसमा पुस सूचना सुरु गर्न सकिएन',
  permissionDenied: 'डिभाइसको सेटिङमा Marrowtide का सूचना बन्द छन्',
  openSettings: 'डिभाइसको सेटिङ खोल्नुहोस्',
  permissionFailed: 'सूचनाको अनुमति जाँच्न सकिएन',
  unavailable: 'तपाईंको सूचना सेटिङ लोड गर्न सकिएन',
  muteTitle: 'श्रेणीअनुसार म्युट गर्नुहोस्',
  muteDescription: 'जुन माध्यममा टिक लगाउनुहुन्छ, त्यसमा त्यो श्रेणीका सूचना आउँदैनन्।',
  keepEditing: 'सम्पादन जारी राख्नुहोस्',
  discard: 'परिवर्तन छोड्नुहोस्',
  done: 'भयो',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
