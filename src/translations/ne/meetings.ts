/*
 * Gives Nepali labels for meetings: the heading, search, renaming, creating a new one, and the
 * empty list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'मिटिङ',
    newMeeting: 'नयाँ मिटिङ',
    searchMeetings: 'मिटिङ खोज्नुहोस्…',
    all: 'सबै',
    renameMeeting: 'मिटिङको नाम फेर्नुहोस्',
  },
  list: {
    noMeetingsYet: 'अहिलेसम्म कुनै मिटिङ छैन',
  },
} satisfies Translation<typeof getMeetingsCopy>;
