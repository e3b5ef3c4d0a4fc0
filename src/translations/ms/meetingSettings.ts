/*
 * Supplies Malay text for connecting calendars, recording meetings automatically and confirming a
 * disconnection.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Tetapan mesyuarat',
  calendarIntegration: 'Integrasi kalendar',
  connectGoogle: 'Sambungkan Google Calendar',
  autoRecord: 'Rakam mesyuarat anda secara automatik',
  connectMicrosoft: 'Sambungkan Microsoft Calendar',
  syncing: 'Menyegerakkan kalendar…',
  // Appends "Calendar" itself, so pass the bare provider name: "Google" gives "Google Calendar
  // disambungkan", while "Google Calendar" would repeat the word.
  connected: (name) => `${name} Calendar disambungkan`,
  autoRecordMeetings: 'Rakam mesyuarat secara automatik',
  disconnectTitle: 'Putuskan sambungan kalendar?',
  disconnectBody: 'Ini akan menghentikan penyegerakan acara kalendar anda.',
  cancel: 'Batal',
  disconnect: 'Putuskan',
  disconnecting: 'Memutuskan sambungan…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
