/*
 * Supplies the German words shared by meeting screens, along with the text for an empty meeting
 * list, grouped as getMeetingsCopy expects.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'Meetings',
    newMeeting: 'Neues Meeting',
    searchMeetings: 'Meetings durchsuchen…',
    all: 'Alle',
    renameMeeting: 'Meeting umbenennen',
  },
  list: { noMeetingsYet: 'Noch keine Meetings' },
} satisfies Translation<typeof getMeetingsCopy>;
