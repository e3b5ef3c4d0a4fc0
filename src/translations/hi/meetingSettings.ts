/*
 * Provides Hindi wording for connecting calendars, recording meetings automatically and confirming
 * a disconnect. In-progress states have their own texts, separate from the buttons that start
 * them.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'मीटिंग की सेटिंग',
  calendarIntegration: 'कैलेंडर इंटीग्रेशन',
  connectGoogle: 'Google Calendar कनेक्ट करें',
  autoRecord: 'अपनी मीटिंग अपने-आप रिकॉर्ड करें',
  connectMicrosoft: 'Microsoft Calendar कनेक्ट करें',
  linkOnPhone: 'अपना कैलेंडर अपने फ़ोन के Marrowtide ऐप में कनेक्ट करें। उसके बाद वह यहाँ भी दिखेगा।',
  syncing: 'कैलेंडर सिंक हो रहा है…',
  // "Calendar" is appended here, so the name must be the provider alone: "Google" gives "Google
  // Calendar कनेक्ट है", while "Google Calendar" would repeat the word.
  connected: (name) => `${name} Calendar कनेक्ट है`,
  autoRecordMeetings: 'मीटिंग अपने-आप रिकॉर्ड करें',
  disconnectTitle: 'कैलेंडर डिस्कनेक्ट करें?',
  disconnectBody: 'इससे आपके कैलेंडर के इवेंट सिंक होना बंद हो जाएँगे।',
  cancel: 'रद्द करें',
  disconnect: 'डिस्कनेक्ट करें',
  disconnecting: 'डिस्कनेक्ट हो रहा है…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
