/*
 * Supplies the Russian texts for linking a calendar to meetings: connecting, syncing, automatic
 * recording, and the confirmation and progress of disconnecting.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Настройки встреч',
  calendarIntegration: 'Интеграция с календарём',
  connectGoogle: 'Подключить Google Calendar',
  autoRecord: 'Автоматически записывайте свои встречи',
  connectMicrosoft: 'Подключить Microsoft Calendar',
  syncing: 'Синхронизация календаря…',
  // The word Calendar is added here, so name must be the provider alone: «Google» gives «Google
  // Calendar подключён».
  connected: (name) => `${name} Calendar подключён`,
  autoRecordMeetings: 'Автоматически записывать встречи',
  disconnectTitle: 'Отключить календарь?',
  disconnectBody: 'События календаря перестанут синхронизироваться.',
  cancel: 'Отмена',
  disconnect: 'Отключить',
  disconnecting: 'Отключение…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
