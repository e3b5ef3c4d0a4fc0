/*
 * Supplies Hindi wording for notification settings, covering unsaved changes, device permission
 * problems and muting by category.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * Ticking a channel under `muteDescription` turns notifications off, not on, so the text must keep
 * its negative "नहीं आएँगी"; a positive wording would reverse what the user believes they chose.
 */
export default {
  unsaved: 'बदलाव सेव नहीं हुए हैं',
  pushFailed: 'इस डिवाइस पर पुश सूचनाएँ चालू नहीं हो सकीं',
  permissionDenied: 'डिवाइस की सेटिंग में Marrowtide की सूचनाएँ बंद हैं',
  openSettings: 'डिवाइस की सेटिंग खोलें',
  permissionFailed: 'सूचनाओं की अनुमति जाँची नहीं जा सकी',
  unavailable: 'आपकी सूचना सेटिंग लोड नहीं हो सकी',
  muteTitle: 'श्रेणी के हिसाब से म्यूट करें',
  muteDescription: 'जिस माध्यम पर टिक करेंगे, उस पर उस श्रेणी की सूचनाएँ नहीं आएँगी।',
  keepEditing: 'बदलाव जारी रखें',
  discard: 'बदलाव छोड़ दें',
  done: 'हो गया',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
