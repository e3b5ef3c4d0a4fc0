/*
 * Provides German texts for connecting calendars, recording meetings automatically and
 * disconnecting again. One entry is a function because it names the connected calendar; the others
 * are fixed strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Meeting-Einstellungen',
  calendarIntegration: 'Kalenderanbindung',
  connectGoogle: 'Google Calendar verbinden',
  autoRecord: 'Nimm deine Meetings automatisch auf',
  connectMicrosoft: 'Microsoft Calendar verbinden',
  syncing: 'Kalender wird abgeglichen…',
  // Pass only the provider name, since "Calendar" is added here: "Google" gives "Google Calendar
  // verbunden".
  connected: (name) => `${name} Calendar verbunden`,
  autoRecordMeetings: 'Meetings automatisch aufnehmen',
  disconnectTitle: 'Kalender trennen?',
  disconnectBody: 'Deine Termine werden dann nicht mehr abgeglichen.',
  cancel: 'Abbrechen',
  disconnect: 'Trennen',
  disconnecting: 'Wird getrennt…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
