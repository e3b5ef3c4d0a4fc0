/*
 * Holds shared Malay meeting labels, such as the search and rename wording, together with the text
 * for an empty list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Mesyuarat',
    newMeeting: 'Mesyuarat baharu',
    searchMeetings: 'Cari mesyuarat…',
    all: 'Semua',
    renameMeeting: 'Namakan semula mesyuarat',
  },
  list: { noMeetingsYet: 'Belum ada mesyuarat' },
} satisfies Translation<typeof getMeetingsCopy>;
