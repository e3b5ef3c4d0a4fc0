/*
 * Holds a small set of Russian meeting labels, split into shared ones under common and the
 * empty-list text under list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Встречи',
    newMeeting: 'Новая встреча',
    searchMeetings: 'Поиск встреч…',
    all: 'Все',
    renameMeeting: 'Переименовать встречу',
  },
  list: { noMeetingsYet: 'Встреч пока нет' },
} satisfies Translation<typeof getMeetingsCopy>;
