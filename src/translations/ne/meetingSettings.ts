/*
 * Holds Nepali copy for meeting settings: linking a calendar, automatic recording, and confirming
 * a disconnection.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'मिटिङ सेटिङ',
  calendarIntegration: 'क्यालेन्डर इन्टिग्रेसन',
  connectGoogle: 'Google Calendar जोड्नुहोस्',
  autoRecord: 'आफ्ना मिटिङ स्वतः रेकर्ड गर्नुहोस्',
  connectMicrosoft: 'Microsoft Calendar जोड्नुहोस्',
  linkOnPhone: 'आफ्नो क्यालेन्डर आफ्नो फोनको Marrowtide एपमा जोड्नुहोस्। त्यसपछि त्यो यहाँ पनि देखिनेछ।',
  syncing: 'क्यालेन्डर सिंक हुँदै छ…',
  // Calendar stays in Latin script after the name, in line with the connect labels above: “Google”
  // gives “Google Calendar जोडिएको छ”.
  connected: (name) => `${name} Calendar जोडिएको छ`,
  autoRecordMeetings: 'मिटिङ स्वतः रेकर्ड गर्नुहोस्',
  disconnectTitle: 'क्यालेन्डरको जडान हटाउने?',
  disconnectBody: 'यसले तपाईंको क्यालेन्डरका कार्यक्रम सिंक हुन रोक्नेछ।',
  cancel: 'रद्द गर्नुहोस्',
  disconnect: 'जडान हटाउनुहोस्',
  disconnecting: 'जडान हट्दै छ…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
