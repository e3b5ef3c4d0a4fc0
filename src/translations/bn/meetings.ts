/*
 * Bengali labels for the meetings area, split into common wording and the list's empty state.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'মিটিং',
    newMeeting: 'নতুন মিটিং',
    searchMeetings: 'মিটিং খুঁজুন…',
    all: 'সব',
    renameMeeting: 'মিটিংয়ের নাম বদলান',
  },
  list: {
    noMeetingsYet: 'এখনও কোনো মিটিং নেই',
  },
} satisfies Translation<typeof getMeetingsCopy>;
