/*
 * Pidgin text for a tab of upcoming and past meetings, including delete confirmation,
 * transcription retry, calendar connection and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

/**
 * The two description functions take a meeting title; everything else is fixed text.
 */
export default {
  upcoming: 'Wey dey come',
  past: 'Wey don pass',
  failedToLoad: 'We no fit load the meetings.',
  deleteMeeting: 'Delete meeting',
  // The curly quotes come from the template, so pass a bare title: "Budget" gives "You sure say
  // you wan delete “Budget”?".
  deleteMeetingDescription: (title) => `You sure say you wan delete “${title}”?`,
  cancel: 'Cancel',
  delete: 'Delete',
  error: 'Error',
  failedToDelete: 'We no fit delete the meeting.',
  retryTranscription: 'Make we try the transcription again?',
  // Quotes the title in the same way, but in mid-sentence.
  retryTranscriptionDescription: (title) => `Make we try the transcription for “${title}” again?`,
  retry: 'Try again',
  retryStarted: 'We don dey try again',
  retryFailed: 'E still no work',
  failedToRetry: 'We no fit try the transcription again.',
  noUpcomingMeetings: 'No meeting dey come',
  upcomingDescription: 'Your calendar events wey dey come go show here.',
  connectCalendar: 'Connect calendar',
  disconnectedCalendarDescription:
    'Link Google Calendar make you see meetings wey dey come and auto-record dem.',
  noMatchingMeetings: 'No meeting match',
  adjustSearch: 'Try change your search or filters.',
  creationDisabled: 'Your company policy no allow you create meeting.',
} satisfies Translation<typeof getMeetingsTabCopy>;
