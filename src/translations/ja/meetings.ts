/*
 * Holds the Japanese labels shared by meeting screens and the text for an empty list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: '会議',
    newMeeting: '新しい会議',
    searchMeetings: '会議を検索…',
    all: 'すべて',
    renameMeeting: '会議名を変更',
  },
  list: { noMeetingsYet: '会議はまだありません' },
} satisfies Translation<typeof getMeetingsCopy>;
