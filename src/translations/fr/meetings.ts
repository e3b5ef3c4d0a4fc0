/*
 * French labels for meetings, split into wording shared under common and the empty-list text under
 * list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Réunions',
    newMeeting: 'Nouvelle réunion',
    searchMeetings: 'Rechercher des réunions…',
    all: 'Tout',
    renameMeeting: 'Renommer la réunion',
  },
  list: { noMeetingsYet: 'Aucune réunion' },
} satisfies Translation<typeof getMeetingsCopy>;
