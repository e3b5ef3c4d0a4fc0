/*
 * Pidgin labels for shared meeting actions and the empty list, split into the common and list
 * groups.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Meetings',
    newMeeting: 'New meeting',
    searchMeetings: 'Find meetings…',
    all: 'All',
    renameMeeting: 'Change meeting name',
  },
  list: { noMeetingsYet: 'No meeting dey yet' },
} satisfies Translation<typeof getMeetingsCopy>;
