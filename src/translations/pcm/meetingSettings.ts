/*
 * Pidgin text for connecting calendars, recording meetings automatically and confirming a
 * disconnect.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Meeting settings',
  calendarIntegration: 'Calendar connection',
  connectGoogle: 'Connect Google Calendar',
  autoRecord: 'Make your meetings record by demself',
  connectMicrosoft: 'Connect Microsoft Calendar',
  syncing: 'Calendar dey sync…',
  // The sentence adds the word Calendar itself, so name should be just the provider: "Google"
  // gives "Google Calendar don connect".
  connected: (name) => `${name} Calendar don connect`,
  autoRecordMeetings: 'Make meetings record by demself',
  disconnectTitle: 'You wan disconnect the calendar?',
  disconnectBody: 'Your calendar events no go sync again.',
  cancel: 'Cancel',
  disconnect: 'Disconnect',
  disconnecting: 'E dey disconnect…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
