import { defineCopy } from '@/i18n/copy';

/** Texts that the tab and a meeting's screen share. */
export const getMeetingsCopy = defineCopy('meetings', {
  common: {
    meetings: 'Meetings',
    newMeeting: 'New meeting',
    searchMeetings: 'Search meetings…',
    all: 'All',
    renameMeeting: 'Rename meeting',
  },
  list: {
    noMeetingsYet: 'No meetings yet',
  },
});
