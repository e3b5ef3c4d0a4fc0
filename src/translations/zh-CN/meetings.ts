/*
 * Gives the general meeting labels in Simplified Chinese, along with the text for an empty list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: '会议',
    newMeeting: '新会议',
    searchMeetings: '搜索会议…',
    all: '全部',
    renameMeeting: '重命名会议',
  },
  list: { noMeetingsYet: '暂无会议' },
} satisfies Translation<typeof getMeetingsCopy>;
