/*
 * Supplies Indonesian wording for linking calendars, recording meetings automatically and
 * confirming a disconnection.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Pengaturan rapat',
  calendarIntegration: 'Integrasi kalender',
  connectGoogle: 'Hubungkan Google Calendar',
  autoRecord: 'Rekam rapat Anda secara otomatis',
  connectMicrosoft: 'Hubungkan Microsoft Calendar',
  syncing: 'Menyinkronkan kalender…',
  // The word “Calendar” is already in the text, so pass the bare provider name: “Google” gives
  // “Google Calendar terhubung”, while “Google Calendar” would repeat the word.
  connected: (name) => `${name} Calendar terhubung`,
  autoRecordMeetings: 'Rekam rapat secara otomatis',
  disconnectTitle: 'Putuskan kalender?',
  disconnectBody: 'Acara kalender Anda tidak akan disinkronkan lagi.',
  cancel: 'Batal',
  disconnect: 'Putuskan',
  disconnecting: 'Memutuskan…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
