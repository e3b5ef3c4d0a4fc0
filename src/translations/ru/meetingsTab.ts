/*
 * Provides the Russian texts for a list of upcoming and past meetings, including the dialogs for
 * deleting a meeting and repeating its transcription. The two dialog functions insert the title,
 * while the outcomes are fixed strings that do not name the meeting.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Предстоящие',
  past: 'Прошедшие',
  failedToLoad: 'Не удалось загрузить встречи.',
  deleteMeeting: 'Удалить встречу',
  // The title is quoted after «встречу», which takes the case ending, so any title fits unchanged:
  // «План» gives «…удалить встречу «План»?».
  deleteMeetingDescription: (title) => `Вы уверены, что хотите удалить встречу «${title}»?`,
  cancel: 'Отмена',
  delete: 'Удалить',
  error: 'Ошибка',
  failedToDelete: 'Не удалось удалить встречу.',
  retryTranscription: 'Повторить расшифровку?',
  retryTranscriptionDescription: (title) => `Повторить расшифровку встречи «${title}»?`,
  retry: 'Повторить',
  retryStarted: 'Повтор запущен',
  retryFailed: 'Повтор не удался',
  failedToRetry: 'Не удалось повторить расшифровку.',
  noUpcomingMeetings: 'Предстоящих встреч нет',
  upcomingDescription: 'Здесь появятся предстоящие события календаря.',
  connectCalendar: 'Подключить календарь',
  disconnectedCalendarDescription:
    'Подключите Google Calendar, чтобы видеть предстоящие встречи и записывать их автоматически.',
  noMatchingMeetings: 'Подходящих встреч нет',
  adjustSearch: 'Попробуйте изменить запрос или фильтры.',
  creationDisabled: 'Создание встреч отключено политикой вашей организации.',
} satisfies Translation<typeof getMeetingsTabCopy>;
