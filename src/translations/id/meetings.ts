/*
 * Supplies general Indonesian meeting labels, grouped into common ones and the empty list's text.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Rapat',
    newMeeting: 'Rapat baru',
    searchMeetings: 'Cari rapat…',
    all: 'Semua',
    renameMeeting: 'Ganti nama rapat',
  },
  list: { noMeetingsYet: 'Belum ada rapat' },
} satisfies Translation<typeof getMeetingsCopy>;
