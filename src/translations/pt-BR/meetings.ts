/*
 * Brazilian Portuguese headings, search prompt and empty-list text for meetings, grouped into
 * shared wording and list wording.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Reuniões',
    newMeeting: 'Nova reunião',
    searchMeetings: 'Buscar reuniões…',
    all: 'Tudo',
    renameMeeting: 'Renomear reunião',
  },
  list: { noMeetingsYet: 'Ainda não há reuniões' },
} satisfies Translation<typeof getMeetingsCopy>;
