import { defineCopy } from '@/i18n/copy';

/** What the tab and a meeting share. */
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
